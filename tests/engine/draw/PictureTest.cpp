#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/device/Window.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/Painter.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/letters/Label.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

namespace
{

// A stage that is drawn for real, one pixel for each unit.
class PictureTest : public testing::Test
{
protected:
    PictureTest()
    {
        Drawing::Current().Use(GlDrawer::WithoutWindow());
        if (!Drawing::Current().Driver()) ADD_FAILURE() << "no driver";
    }

    void Draw()
    {
        stage.Step();
        bitmap = Drawing::Current().Driver()->Picture(Drawing::Current().Shown(), Screen::PixelSize());
    }

    // The colour at a place of the world, as "#rrggbb".
    std::string At(float x, float y) const
    {
        size_t pixel = (size_t(y + 240) * size_t(bitmap.Width) + size_t(x + 140)) * 4;
        char text[8];
        snprintf(text, sizeof text, "#%02x%02x%02x", bitmap.Bytes[pixel], bitmap.Bytes[pixel + 1], bitmap.Bytes[pixel + 2]);
        return text;
    }

    Stage stage;
    Bitmap bitmap;
};

Node& Box(Node& parent, Rect place)
{
    Node& node = parent.AddChild("box");
    node.SetSize(place.Size());
    node.SetPosition(place.Center());
    return node;
}

// 4 x 4 pixels: the left half grey, the right half see-through.
PixelTexture HalfGrey()
{
    PixelTexture texture(4, 4, PixelTexture::Format::Color);
    const uint8_t grey[] = {128, 128, 128, 255, 128, 128, 128, 255};
    for (int y = 0; y < 4; ++y) texture.Write(0, y, 2, 1, grey);
    return texture;
}

}

TEST_F(PictureTest, ColoursMultiplyOrAddAndGroupsFade)
{
    PixelTexture texture = HalfGrey();
    Sprite sprite{"half", &texture, {0, 0, 1, 1}, {4, 4}, {}};
    stage.Add("root",
              [&](Node& root)
              {
                  Box(root, {-100, 0, 200, 40}).Add<Image>().Color = {0, 0, 1, 1};
                  Box(root, {-100, 0, 40, 40}).Add<Image>(&sprite).Color = {1, 0, 0, 1};
                  Image& figure = Box(root, {-50, 0, 40, 40}).Add<Image>(&sprite);
                  figure.Mix = Tint::Add;
                  figure.Color = {0, 0, 0, 1};
                  Image& flash = Box(root, {0, 0, 40, 40}).Add<Image>(&sprite);
                  flash.Mix = Tint::Add;
                  flash.Color = {1, 0, 0, 1};
                  Node& faded = Box(root, {50, 0, 40, 40});
                  faded.Add<CanvasGroup>().Alpha = 0.5f;
                  Box(faded, {-20, -20, 40, 40}).Add<Image>().Color = {1, 1, 1, 1};
              });
    Draw();
    EXPECT_EQ(At(-90, 20), "#800000");
    EXPECT_EQ(At(-70, 20), "#0000ff") << "see-through";
    EXPECT_EQ(At(-40, 20), "#808080") << "black is added: nothing changes";
    EXPECT_EQ(At(10, 20), "#ff8080");
    EXPECT_EQ(At(30, 20), "#0000ff") << "nothing to add to";
    EXPECT_EQ(At(70, 20), "#8080ff");
    EXPECT_EQ(At(0, 100), "#000000");
}

// Stripes of one pixel, letters, and a colour that covers half of them. Each driver rounds in its own way.
TEST_F(PictureTest, AProcessorDrawsWhatACardDraws)
{
    auto isAlike = [](uint8_t one, uint8_t other) { return std::abs(one - other) <= 10; };
    constexpr int Size = 100;
    PixelTexture texture(Size, Size, PixelTexture::Format::Color);
    const std::vector<uint8_t> white(size_t(Size * 4), 255);
    for (int y = 0; y < Size; y += 2) texture.Write(0, y, Size, 1, white.data());
    stage.Add("root",
              [&](Node& root)
              {
                  Box(root, {-50, -50, Size, Size}).Add<RawImage>(&texture);
                  Box(root, {0, -50, 20, Size}).Add<Image>().Color = {1, 0, 0, 0.5f};
                  Box(root, {-50, -20, 100, 40}).Add<Label>().SetText("Ambrose");
              });
    for (Vec2 window : {Vec2{280, 480}, {420, 720}, {476, 816}, {560, 960}, {700, 1200}})
    {
        Screen::SetWindow(window);
        Bitmap drawn[2];
        for (bool byProcessor : {false, true})
        {
            GlDrawer::IsProcessor = byProcessor;
            Draw();
            drawn[byProcessor] = bitmap;
        }
        EXPECT_TRUE(std::ranges::equal(drawn[0].Bytes, drawn[1].Bytes, isAlike)) << window.X;
    }
}

TEST_F(PictureTest, MasksClipToTheShapeOfTheirImageAndStandInOneAnother)
{
    PixelTexture texture = HalfGrey();
    Sprite sprite{"half", &texture, {0, 0, 1, 1}, {4, 4}, {}};
    stage.Add("root",
              [&](Node& root)
              {
                  Node& outer = Box(root, {-100, -100, 200, 200}); // its left half lets through
                  outer.Add<Image>(&sprite).Color = {1, 1, 1, 0};
                  outer.Add<Mask>();
                  Box(outer, {-100, -100, 200, 100}).Add<Image>().Color = {1, 0, 0, 1};
                  Node& inner = Box(outer, {-100, 0, 100, 100}); // and of that the left half
                  inner.Add<Image>(&sprite);
                  inner.Add<Mask>();
                  Box(inner, {-100, -100, 300, 200}).Add<Image>().Color = {0, 1, 0, 1};
                  Box(root, {-100, -110, 200, 5}).Add<Image>();
              });
    Draw();
    EXPECT_EQ(At(-50, -50), "#ff0000");
    EXPECT_EQ(At(50, -50), "#000000");
    EXPECT_EQ(At(-75, 50), "#00ff00");
    EXPECT_EQ(At(-25, 50), "#000000");
    EXPECT_EQ(At(50, -108), "#ffffff") << "what follows isn't masked";
}

TEST_F(PictureTest, ACameraDrawsIntoATextureThatComesBackAfterALoss)
{
    RenderTexture texture(20, 20);
    PixelTexture grey = HalfGrey();
    Node& root = stage.Add("root",
                           [&](Node& root)
                           {
                               Camera& camera = root.AddChild("camera").Add<Camera>();
                               camera.Target = &texture;
                               camera.HalfHeight = 20;
                               Node& staging = root.AddChild("staging");
                               staging.Add<Canvas>().View = &camera;
                               Box(staging, {-20, 0, 40, 20}).Add<RawImage>(&grey);
                               Box(root, {-50, -50, 100, 100}).Add<RawImage>(&texture);
                           });
    EXPECT_FALSE(texture.IsCreated());
    root.Find("camera")->Get<Camera>()->Render();
    EXPECT_TRUE(texture.IsCreated());
    Draw();
    EXPECT_EQ(At(-25, 25), "#808080") << "the upper half shows what stands above";
    EXPECT_EQ(At(-25, -25), "#000000");

    Drawing::Current().Driver()->Lose();
    Draw();
    EXPECT_FALSE(texture.IsCreated());
    root.Find("camera")->Get<Camera>()->Render();
    Draw();
    EXPECT_EQ(At(-25, 25), "#808080");
}

TEST_F(PictureTest, AnEffectRedrawsWhatWasDrawnBeforeAndNothingAboveIt)
{
    auto plain = Material::Make("picture");
    plain->SetKeyword("UNUSED", true);
    stage.Add("root",
              [&](Node& root)
              {
                  Camera& camera = root.AddChild("camera").Add<Camera>();
                  camera.Effect = plain.get();
                  Box(root, {-50, -50, 100, 100}).Add<Image>().Color = {1, 0, 0, 1};
                  Camera& front = root.AddChild("front").Add<Camera>();
                  Node& sheet = root.AddChild("sheet");
                  Canvas& canvas = sheet.Add<Canvas>();
                  canvas.View = &front;
                  canvas.Order = 1;
                  Box(sheet, {0, 0, 100, 100}).Add<Image>().Color = {0, 1, 0, 1};
              });
    Draw();
    EXPECT_EQ(At(-25, -25), "#ff0000");
    EXPECT_EQ(At(25, 25), "#00ff00");
    EXPECT_EQ(At(-100, 0), "#000000");
}

TEST_F(PictureTest, ShadersBeginWithThePictureAsItIs)
{
    auto burn = Material::Make("burn"), genie = Material::Make("genie"), tilt = Material::Make("tilt"), ripple = Material::Make("ripple");
    tilt->SetMatrix("_Matrix", {1 / 140.0f, 0, 0, 0, 0, 1 / 240.0f, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1});
    genie->SetVector("_Target", 0, 1);
    ripple->SetVector("_Origin", 0.5f, 0.5f, 280.0f / 480);
    ripple->SetFloat("_RadiusMax", 0.25f);
    ripple->SetFloat("_Progress", 1);
    const uint8_t red[] = {255, 0, 0, 255};
    PixelTexture texture(1, 1, PixelTexture::Format::Color);
    texture.Write(0, 0, 1, 1, red);
    std::string complaints;
    stage.Add("root",
              [&](Node& root)
              {
                  Log::Line.Add(&root, [&](Log::Level, const std::string& line) { complaints += line; });
                  root.AddChild("camera").Add<Camera>().Effect = ripple.get();
                  float x = -100;
                  for (Material* material : {burn.get(), genie.get(), tilt.get()})
                  {
                      RawImage& image = Box(root, {x, -20, 40, 40}).Add<RawImage>(&texture);
                      image.Material = material;
                      image.Columns = image.Rows = 4;
                      x += 60;
                  }
              });
    Draw();
    EXPECT_EQ(complaints, "");
    for (float x : {-80.0f, -20.0f, 40.0f}) EXPECT_EQ(At(x, 0), "#ff0000") << x;

    burn->SetFloat("_BurnProgress", 1);
    genie->SetFloat("_Progress", 1);
    Draw();
    EXPECT_EQ(At(-80, 0), "#000000");
    EXPECT_EQ(At(-20, 0), "#000000");
}

TEST_F(PictureTest, ACameraWithASubjectSeesNothingElse)
{
    RenderTexture texture(20, 20);
    Node* subject = nullptr;
    stage.Add("root",
              [&](Node& root)
              {
                  Box(root, {-140, -240, 280, 480}).Add<Image>().Color = {0, 0, 1, 1};
                  Node& tray = Box(root, {20, 30, 60, 60});
                  tray.SetScale({0.5f, 0.5f});
                  subject = &tray.AddChild("subject", [](Node& node) { node.Stretch(); });
                  subject->Add<Canvas>().View = &root.AddChild("other").Add<Camera>();
                  Node& half = subject->AddChild("half");
                  half.SetAnchors({0.5f, 0}, {1, 1});
                  half.SetSizeDelta({0, 0});
                  half.Add<Image>().Color = {1, 0, 0, 1};
                  Camera& camera = subject->AddChild("camera").Add<Camera>();
                  camera.HalfHeight = 15;
                  camera.Target = &texture;
                  camera.Subject = subject;
              });
    subject->GetBelow<Camera>()->Render();
    subject->Parent()->Parent()->Destroy();
    stage.Add("mirror", [&](Node& root) { Box(root, {0, 0, 20, 20}).Add<RawImage>(&texture); });
    Draw();
    EXPECT_EQ(At(5, 10), "#000000");
    EXPECT_EQ(At(15, 10), "#ff0000");
}

TEST_F(PictureTest, APainterDrawsIntoATextureFromItsUpperLeftCorner)
{
    class Map : public Component
    {
    public:
        RenderTexture Texture{20, 20};
        Sprite* Stamp = nullptr;
        int Paintings = 0;

        void OnAfterRender(Painter& painter) override
        {
            if (Texture.IsCreated()) return;
            ++Paintings;
            painter.Begin(Texture);
            painter.Clear({0, 0, 1, 1});
            painter.Draw(*Stamp, {0, 0, 20, 5}); // half of it is see-through
            const Vertex corners[] = {
                {{0, 20}, {}, Packed({1, 0, 0, 1})}, {{20, 20}, {}, Packed({1, 0, 0, 1})}, {{0, 10}, {}, Packed({1, 0, 0, 1})}};
            const uint32_t triangle[] = {0, 1, 2};
            painter.Fill(corners, triangle);
            painter.End();
        }
    };
    PixelTexture texture = HalfGrey();
    Sprite stamp{"half", &texture, {0, 0, 1, 1}, {4, 4}, {}};
    Node& root = stage.Add("root",
                           [&](Node& root)
                           {
                               Map& map = root.Add<Map>();
                               map.Stamp = &stamp;
                               Box(root, {-100, -100, 200, 200}).Add<RawImage>(&map.Texture);
                           });
    Draw();
    Draw();
    EXPECT_EQ(At(-90, 90), "#808080");
    EXPECT_EQ(At(90, 90), "#0000ff");
    EXPECT_EQ(At(-95, -95), "#ff0000");
    EXPECT_EQ(At(95, -10), "#0000ff");
    EXPECT_EQ(root.Get<Map>()->Paintings, 1);
    Drawing::Current().Driver()->Lose();
    Draw();
    Draw();
    EXPECT_EQ(At(-95, -95), "#ff0000");
    EXPECT_EQ(root.Get<Map>()->Paintings, 2);

    stage.SetUtc(Clocks::UtcNow() + TimeSpan::FromHours(1)); // the machine has slept: some drivers lose it then, and say nothing
    Draw();
    EXPECT_EQ(root.Get<Map>()->Paintings, 3);
    Draw();
    EXPECT_EQ(root.Get<Map>()->Paintings, 3);
}

TEST_F(PictureTest, AMissingPictureIsNamedOnceAndCannotBeOverlooked)
{
    std::string complaints;
    stage.Add("root",
              [&](Node& root)
              {
                  Log::Line.Add(&root, [&](Log::Level, const std::string& line) { complaints += line + "\n"; });
                  Box(root, {0, 0, 16, 16}).Add<Image>(Sprites::Get("no such picture"));
                  Box(root, {20, 0, 16, 16}).Add<Image>(Sprites::Get("no such picture"));
                  Box(root, {40, 0, 16, 16}).Add<RawImage>(Assets::Texture("no such file.png"));
              });
    Draw();
    EXPECT_EQ(complaints, "no picture no such picture\nasset no such file.png is missing or damaged\n");
    for (float x : {5.0f, 25.0f, 45.0f}) EXPECT_EQ(At(x, 2), "#ff00ff");

    auto material = Material::Make("no such shader");
    stage.Find("box")->Get<Image>()->Material = material.get();
    complaints.clear();
    Draw();
    Draw();
    EXPECT_EQ(complaints, "asset shaders/no such shader.glsl is missing or damaged\nshader no such shader has no Paint()\n");
    EXPECT_EQ(At(5, 2), "#ff00ff") << "drawn the ordinary way";
}

TEST_F(PictureTest, AFileIsReadAheadAndComesBackAfterItWasReleased)
{
    Assets::Loading loading = Assets::Prepare("pictures/map.png");
    while (!loading.IsDone()) std::this_thread::yield();
    stage.Add("root", [&](Node& root) { Box(root, {-100, -100, 200, 200}).Add<RawImage>(Assets::Texture("pictures/map.png")); });
    Draw();
    std::string middle = At(0, 0);
    EXPECT_NE(middle, "#000000");
    Assets::ReleaseUnused(); // it was drawn since the last call
    Assets::ReleaseUnused();
    Draw();
    EXPECT_EQ(At(0, 0), middle);
}

TEST(Bitmap, RefusesWhatIsDamagedOrTooLarge)
{
    std::string png = Assets::Text("pictures/sprites_0.png"), cut = png.substr(0, png.size() / 2), large = png, header = png.substr(0, 20);
    large[16] = 1; // 16 million pixels wide
    const std::string jpeg = "\xff\xd8\xff\xc0\x00\x11\x08\xff\xff\xff\xff\x03";
    auto read = [](const std::string& bytes)
    { return Bitmap::Read({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}).has_value(); };
    EXPECT_TRUE(read(png));
    for (const std::string& broken : {std::string(), std::string("GIF89a"), header, cut, large, jpeg})
        EXPECT_FALSE(read(broken)) << broken.size();
}

TEST(WindowPicture, AWindowShowsTheSameBetweenItsSides)
{
    Stage stage;
    Window window("test", {400, 480}); // wider than upright: bars of 20 on both sides
    Drawing::Current().Use(std::make_unique<GlDrawer>());
    stage.Add("root",
              [&](Node& root)
              {
                  Box(root, {-180, -240, 360, 480}).Add<Image>().Color = {0, 0, 1, 1};
                  Node& hole = Box(root, {-50, -50, 100, 100});
                  hole.Add<Image>().Color = {1, 1, 1, 0};
                  hole.Add<Mask>();
                  Box(hole, {-180, -240, 360, 480}).Add<Image>().Color = {1, 0, 0, 1};
              });
    Screen::SetDesignSize({360, 480});
    stage.Step();
    auto at = [](int x, int y)
    {
        uint8_t p[4];
        glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, p);
        return p[0] > 200 ? "red" : p[2] > 200 ? "blue" : "black";
    };
    EXPECT_STREQ(at(200, 240), "red");
    EXPECT_STREQ(at(200, 300), "blue") << "the mask holds";
    EXPECT_STREQ(at(25, 10), "blue");
    EXPECT_STREQ(at(15, 240), "black");
    Drawing::Current().Use(nullptr); // before its context goes
}
