#include "engine/draw/driver/GlDrawer.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/DrawList.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/draw/driver/Sides.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Sprites.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstddef>
#include <utility>

namespace Engine
{

// ---- Contexts ----

// A context that EGL gives without any surface.
struct GlDrawer::OwnContext
{
    EGLDisplay Display = EGL_NO_DISPLAY;
    EGLConfig Config{};
    EGLContext Context = EGL_NO_CONTEXT;

    bool Open()
    {
        auto platformDisplay = reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
        if (platformDisplay) Display = platformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        if (Display == EGL_NO_DISPLAY) Display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
        const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, 0, EGL_NONE};
        EGLint found = 0;
        return eglInitialize(Display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_ES_API) &&
               eglChooseConfig(Display, wanted, &Config, 1, &found) && found > 0 && Make();
    }
    bool Make()
    {
        const EGLint version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
        Context = eglCreateContext(Display, Config, EGL_NO_CONTEXT, version);
        return Context != EGL_NO_CONTEXT && eglMakeCurrent(Display, EGL_NO_SURFACE, EGL_NO_SURFACE, Context);
    }
    void Drop()
    {
        eglMakeCurrent(Display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        eglDestroyContext(Display, std::exchange(Context, EGL_NO_CONTEXT));
    }
    ~OwnContext()
    {
        if (Context != EGL_NO_CONTEXT) Drop();
    }
};

// Where the page of letters is bound; other textures of a material come before it.
static constexpr int LettersUnit = 15;

// What of a shader is needed. A processor works through all of it for each pixel.
enum class GlDrawer::Part : uint8_t
{
    Whole,
    Letters,
    Pictures,
    EvenPictures
};

// A shader as the driver has it, for one choice of its keywords.
struct GlDrawer::Program
{
    std::string Shader;
    std::vector<std::string> Keywords;
    GlDrawer::Part Part;
    GLuint Name = 0;
    GLint Screen = -1, Time = -1, Smooth = -1, Cut = -1; // where its uniforms are

    void Find()
    {
        Screen = glGetUniformLocation(Name, "_Screen");
        Time = glGetUniformLocation(Name, "_Time");
        Smooth = glGetUniformLocation(Name, "_Smooth");
        Cut = glGetUniformLocation(Name, "_Cut");
        glUseProgram(Name);
        glUniform1i(glGetUniformLocation(Name, "_Letters"), LettersUnit);
    }
};

GlDrawer::GlDrawer()
{
    Begin(); // from here on there is a context: pictures are read ahead, and render textures know that they are empty
}

std::unique_ptr<GlDrawer> GlDrawer::WithoutWindow()
{
    auto context = std::make_unique<OwnContext>();
    if (!context->Open())
    {
        Log::Error("there is no driver for OpenGL ES 3");
        return nullptr;
    }
    auto drawer = std::make_unique<GlDrawer>();
    drawer->own = std::move(context);
    return drawer;
}

GlDrawer::~GlDrawer()
{
    sheets[0].reset();
    sheets[1].reset();
    context = 0;
    IsProcessor = false;
}

void GlDrawer::Lose()
{
    own->Drop();
    own->Make();
}

void GlDrawer::Begin()
{
    if (vertexBuffer && glIsBuffer(vertexBuffer)) return;

    context = ++lastContext;
    const std::string device = Device().front();
    IsProcessor = device.starts_with("llvmpipe") || device.starts_with("softpipe");
    programs.clear();
    stencilWidth = stencilHeight = 0;
    glGenVertexArrays(1, &vertexArray);
    glBindVertexArray(vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    auto attribute = [](GLuint at, GLint count, GLenum type, size_t offset)
    {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    attribute(0, 2, GL_FLOAT, offsetof(Vertex, Place));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, Uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Color));
    attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, Added));

    const uint32_t pixel = 0xffffffff;
    glGenTextures(1, &white);
    glBindTexture(GL_TEXTURE_2D, white);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
}

std::vector<std::string> GlDrawer::Device() const
{
    std::vector<std::string> texts;
    for (GLenum what : {GL_RENDERER, GL_VENDOR, GL_VERSION}) texts.emplace_back(reinterpret_cast<const char*>(glGetString(what)));
    return texts;
}

// ---- Textures ----

void GlDrawer::Forget(Texture& texture)
{
    if (context && texture.driverContext == context)
    {
        if (texture.driverFrame) glDeleteFramebuffers(1, &texture.driverFrame);
        glDeleteTextures(1, &texture.driverName);
    }
    texture.driverName = texture.driverFrame = texture.driverContext = 0;
}

bool GlDrawer::WasDrawn(Texture& texture)
{
    return std::exchange(texture.wasDrawn, false);
}

void GlDrawer::Upload(const Texture& texture)
{
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const auto* written = dynamic_cast<const PixelTexture*>(&texture);
    bool isSingle = written ? written->format == PixelTexture::Format::Single : texture.Sampling == Filter::Letters;
    GLenum format = isSingle ? GL_RED : GL_RGBA;
    if (texture.driverContext == context)
    {
        size_t from = size_t(written->changedFrom) * size_t(texture.width) * size_t(written->PixelSize());
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, written->changedFrom, texture.width, written->changedTo - written->changedFrom, format,
                        GL_UNSIGNED_BYTE, written->pixels.data() + from);
    }
    else
    {
        auto file = Assets::Read(texture);
        const uint8_t* pixels = written ? written->pixels.data() : file ? file->Bytes.data() : nullptr;
        std::vector<uint8_t> distances; // one byte a pixel: Chinese has many and large pages
        if (isSingle && file)
        {
            distances.resize(file->Bytes.size() / 4);
            for (size_t i = 0; i < distances.size(); ++i) distances[i] = file->Bytes[i * 4];
            pixels = distances.data();
        }
        glTexImage2D(GL_TEXTURE_2D, 0, isSingle ? GL_R8 : GL_RGBA8, texture.width, texture.height, 0, format, GL_UNSIGNED_BYTE, pixels);
        GLint filter = texture.Sampling == Filter::Point ? GL_NEAREST : GL_LINEAR, edge = texture.Repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
        texture.driverContext = context;
    }
    texture.isStale = false;
}

void GlDrawer::Bind(const Texture* texture, int unit)
{
    glActiveTexture(GL_TEXTURE0 + GLenum(unit));
    if (!texture)
    {
        glBindTexture(GL_TEXTURE_2D, white);
        return;
    }
    texture->wasDrawn = true;
    bool isKnown = texture->driverContext == context;
    if (!isKnown)
    {
        glGenTextures(1, &texture->driverName);
        texture->driverFrame = 0;
    }
    glBindTexture(GL_TEXTURE_2D, texture->driverName);
    if (!isKnown || texture->isStale) Upload(*texture);
}

uint32_t GlDrawer::FrameOf(RenderTexture& texture)
{
    Bind(&texture, 0);
    if (texture.driverFrame) return texture.driverFrame;
    glGenFramebuffers(1, &texture.driverFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, texture.driverFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.driverName, 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    return texture.driverFrame;
}

// ---- Shaders ----

static GLuint Compile(GLenum kind, const std::string& text, const std::string& name)
{
    GLuint shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (isGood) return shader;
    char complaint[2000] = "";
    glGetShaderInfoLog(shader, sizeof complaint, nullptr, complaint);
    Log::Error("shader " + name + ": " + complaint);
    glDeleteShader(shader);
    return 0;
}

// Compiles and links a shader. 0 when there is a mistake in it.
static GLuint Link(const std::string& name, const std::vector<std::string>& keywords, const char* part)
{
    std::string own = Assets::Text("shaders/" + name + ".glsl"), start = std::string("#version 300 es\n") + part;
    for (const std::string& keyword : keywords) start += "#define " + keyword + "\n";
    if (own.find(" Bend(") != own.npos) start += "#define BENDS\n";
    std::string text = "#line 1\n" + Assets::Text("shaders/common.glsl") + "#line 1\n" + own;

    GLuint corners = Compile(GL_VERTEX_SHADER, start + "#define VERTEX\n" + text, name);
    GLuint pixels = corners ? Compile(GL_FRAGMENT_SHADER, start + text, name) : 0;
    if (!pixels) return 0;
    GLuint program = glCreateProgram();
    glAttachShader(program, corners);
    glAttachShader(program, pixels);
    glLinkProgram(program);
    glDeleteShader(corners);
    glDeleteShader(pixels);
    GLint isGood = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isGood);
    if (isGood) return program;
    Log::Error("shader " + name + " has no Paint()");
    glDeleteProgram(program);
    return 0;
}

const GlDrawer::Program& GlDrawer::ProgramOf(const Material& material, Part part)
{
    for (const Program& program : programs)
        if (program.Shader == material.shader && program.Keywords == material.keywords && program.Part == part) return program;

    static constexpr const char* Defines[] = {"", "#define LETTERS\n", "#define PICTURES\n", "#define PICTURES\n#define EVEN\n"};
    Program program{material.shader, material.keywords, part, Link(material.shader, material.keywords, Defines[int(part)])};
    if (!program.Name && &material != Material::Ordinary())
        program.Name = ProgramOf(*Material::Ordinary(), part).Name; // the picture is still seen
    program.Find();
    programs.push_back(std::move(program));
    return programs.back();
}

const GlDrawer::Program& GlDrawer::Use(const Material* material, const Texture* texture, const Texture* letters)
{
    bool hasSeams = !isEven || (texture && (texture->Sampling != Filter::Pixels || texture->Repeats));
    Part part = !IsProcessor ? Part::Whole : letters ? Part::Letters : hasSeams ? Part::Pictures : Part::EvenPictures;
    const Program& program = ProgramOf(material ? *material : *Material::Ordinary(), part);
    glUseProgram(program.Name);
    Vec2 screen = Screen::DesignSize();
    glUniform2f(program.Screen, screen.X, screen.Y);
    glUniform1f(program.Time, float(Time::Now()));
    glUniform1i(program.Smooth, texture && texture->Sampling == Filter::Smooth);
    glUniform1f(program.Cut, 0);
    if (material)
    {
        for (const auto& value : material->values)
        {
            GLint place = glGetUniformLocation(program.Name, value.Name.c_str());
            if (value.Count == 1) glUniform1f(place, value.Floats[0]);
            if (value.Count == 4) glUniform4fv(place, 1, value.Floats.data());
            if (value.Count == 16) glUniformMatrix4fv(place, 1, GL_FALSE, value.Floats.data());
        }
        int unit = 1;
        for (const auto& picture : material->pictures)
        {
            glUniform1i(glGetUniformLocation(program.Name, picture.Name.c_str()), unit);
            Bind(picture.Texture.Get(), unit++);
        }
    }
    if (letters) Bind(letters, LettersUnit);
    Bind(texture, 0);
    return program;
}

// ---- Pictures ----

static void DrawTriangles(uint32_t first, uint32_t count)
{
    glDrawElements(GL_TRIANGLES, GLsizei(count), GL_UNSIGNED_INT, reinterpret_cast<const void*>(size_t(first) * sizeof(uint32_t)));
}

bool GlDrawer::Has(const DrawList& list) const
{
    auto has = [](const Texture* texture) { return !texture || (texture->driverContext == context && !texture->isStale); };
    return std::ranges::all_of(list.Batches(), [&](const auto& batch) { return has(batch.Texture) && has(batch.Letters); }) &&
           std::ranges::all_of(list.Masks(), [&](const auto& mask) { return has(mask.Texture); });
}

void GlDrawer::Draw(const DrawList& list, const DrawList& sides)
{
    if (own) return;
    Begin();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(Sides::Color.R, Sides::Color.G, Sides::Color.B, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    Vec2 window = Screen::WindowSize(), corner = Screen::Corner(), size = Screen::PixelSize();
    if (!sides.Batches().empty()) Play(sides, 0, {0, 0, int(window.X), int(window.Y)});
    Play(list, 0, {int(corner.X), int(corner.Y), int(size.X), int(size.Y)});
    glFlush(); // without a display nothing else makes the driver work off its list, which would grow for ever
}

void GlDrawer::Draw(const DrawList& list, RenderTexture& target, const Rgba* clear)
{
    Begin();
    uint32_t frame = FrameOf(target);
    if (clear)
    {
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glClearColor(clear->R * clear->A, clear->G * clear->A, clear->B * clear->A, clear->A);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    Play(list, frame, {0, 0, target.Width(), target.Height()});
}

Bitmap GlDrawer::Picture(const DrawList& list, Vec2 size)
{
    RenderTexture sheet(int(size.X), int(size.Y));
    const Rgba black{0, 0, 0, 1};
    Draw(list, sheet, &black);
    return Picture(sheet);
}

Bitmap GlDrawer::Picture(RenderTexture& texture)
{
    Begin();
    Bitmap bitmap{texture.Width(), texture.Height(), std::vector<uint8_t>(size_t(texture.Width()) * size_t(texture.Height()) * 4)};
    glBindFramebuffer(GL_FRAMEBUFFER, FrameOf(texture));
    glReadPixels(0, 0, bitmap.Width, bitmap.Height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.Bytes.data());
    return bitmap;
}

// Whether each pixel of the design covers whole ones of the screen. The design is rounded, so one row may differ.
static bool IsEven()
{
    Vec2 pixels = Screen::PixelSize(), design = Screen::DesignSize();
    float scale = std::round(pixels.X / design.X);
    return std::abs(pixels.X - design.X * scale) < scale && std::abs(pixels.Y - design.Y * scale) < scale;
}

void GlDrawer::Play(const DrawList& list, uint32_t frame, Area area)
{
    isEven = IsEven() && (!frame || Vec2{float(area.Width), float(area.Height)} == Screen::PixelSize()); // others have a scale of their own
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.Vertices().size_bytes()), list.Vertices().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(list.Indices().size_bytes()), list.Indices().data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    // With an effect, everything is drawn on a sheet beside the screen first, and goes from sheet to sheet with each effect.
    uint32_t shown = frame;
    Area place = area;
    int sheet = 0;
    bool hasEffect = false;
    for (const auto& batch : list.Batches()) hasEffect |= batch.IsEffect;
    if (hasEffect)
    {
        for (auto& s : sheets)
            if (!s || s->Width() != area.Width || s->Height() != area.Height)
                s = std::make_unique<RenderTexture>(area.Width, area.Height, Filter::Smooth);
        frame = FrameOf(*sheets[0]);
        area = {0, 0, area.Width, area.Height};
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(area.X, area.Y, area.Width, area.Height);

    int mask = -1;
    for (const auto& batch : list.Batches())
    {
        if (batch.IsEffect)
        {
            const Texture* before = sheets[sheet].get();
            sheet = 1 - sheet;
            frame = FrameOf(*sheets[sheet]);
            glBindFramebuffer(GL_FRAMEBUFFER, frame);
            glDisable(GL_BLEND);
            glDisable(GL_STENCIL_TEST);
            mask = -1;
            Use(batch.Material, before);
            DrawTriangles(batch.FirstIndex, batch.Count);
            glEnable(GL_BLEND);
            continue;
        }
        if (batch.Mask != mask)
        {
            mask = batch.Mask;
            PrepareMask(list, mask, frame, area);
        }
        Use(batch.Material, batch.Texture, batch.Letters);
        DrawTriangles(batch.FirstIndex, batch.Count);
    }
    glDisable(GL_STENCIL_TEST);

    if (hasEffect)
    {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, shown);
        glBlitFramebuffer(0, 0, area.Width, area.Height, place.X, place.Y, place.X + place.Width, place.Y + place.Height,
                          GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
}

// Marks where a mask lets something through: each one within those around it counts one further.
void GlDrawer::PrepareMask(const DrawList& list, int mask, uint32_t frame, Area area)
{
    if (mask < 0)
    {
        glDisable(GL_STENCIL_TEST);
        return;
    }
    if (frame) // the window has a stencil of its own
    {
        if (stencilWidth < area.Width || stencilHeight < area.Height)
        {
            stencilWidth = std::max(stencilWidth, area.Width);
            stencilHeight = std::max(stencilHeight, area.Height);
            if (!stencil || !glIsRenderbuffer(stencil)) glGenRenderbuffers(1, &stencil);
            glBindRenderbuffer(GL_RENDERBUFFER, stencil);
            glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, stencilWidth, stencilHeight);
        }
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
    }
    int chain[16], depth = 0;
    for (int i = mask; i >= 0 && depth < 16; i = list.Masks()[size_t(i)].Around) chain[depth++] = i;

    glEnable(GL_STENCIL_TEST);
    glClearStencil(0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    for (int i = 0; i < depth; ++i)
    {
        const auto& shape = list.Masks()[size_t(chain[depth - 1 - i])];
        glStencilFunc(GL_EQUAL, i, 0xff);
        glUniform1f(Use(nullptr, shape.Texture).Cut, 0.5f);
        DrawTriangles(shape.FirstIndex, shape.Count);
    }
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glStencilFunc(GL_EQUAL, depth, 0xff);
}

}
