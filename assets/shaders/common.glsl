// Comes before every shader: what all of them can use, and the way to the screen. A shader is one file that defines
// Paint, and Bend where it moves the corners of its triangles. Colours are multiplied by alpha.

precision highp float;
precision highp int;

uniform sampler2D _MainTex; // the graphic's own texture
uniform vec2 _Screen;       // how much of the world is visible, in design pixels
uniform float _Time;        // seconds of play
uniform bool _Smooth;       // the texture asks for soft pixels
uniform float _Cut;         // what is less opaque than this leaves no trace

#ifdef VERTEX

layout(location = 0) in vec2 place;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 tint;
layout(location = 3) in vec4 extra;
out vec2 uv;
out vec4 color;
out vec4 added;

#ifdef BENDS
// Where a corner comes to lie: from (-1, -1) lower left on the screen to (1, 1).
vec4 Bend(vec2 place, vec2 uv);
#else
vec4 Bend(vec2 place, vec2 uv) { return vec4(place, 0, 1); }
#endif

void main()
{
    uv = corner;
    color = tint;
    added = extra;
    gl_Position = Bend(place, corner);
}

#else

in vec2 uv;
in vec4 color; // the graphic's colour; its alpha fades everything
in vec4 added;
out vec4 pixel;

// A picture with sharp pixels at every scale.
vec4 Look(sampler2D picture, vec2 at)
{
    vec2 size = vec2(textureSize(picture, 0)), p = at * size;
#if defined(EVEN) && !defined(BENDS) // its pixels cover whole ones of the screen, if it isn't scaled itself: one is read, not four
    return texelFetch(picture, ivec2(clamp(p, vec2(0), size - 1.0)), 0);
#else
    vec2 seam = floor(p + 0.5);
    vec2 sharp = (seam + clamp((p - seam) / max(fwidth(p), 0.0001), -0.5, 0.5)) / size;
    return texture(picture, _Smooth ? at : sharp);
#endif
}

// A letter from a page of distances, of which 0.5 is the edge. `edge` is the colour of its outline, and in alpha the width.
vec4 Letter(sampler2D page, vec2 at, vec4 fill, vec4 edge)
{
    const float reach = 6.0; // in pixels of the page, how far the distances go
    float distance = texture(page, at).r;
    vec2 across = fwidth(at * vec2(textureSize(page, 0))); // a pixel of the screen, in those of the page
    float soft = max(length(across) * 0.7071 / (2.0 * reach), 0.01);
    float inside = clamp((distance - 0.5) / soft + 0.5, 0.0, 1.0);
    if (edge.a == 0.0) return vec4(fill.rgb, 1) * inside * fill.a;
    float covered = clamp((distance - 0.5 + edge.a * 0.5) / soft + 0.5, 0.0, 1.0) * clamp(distance * 2.0 * reach, 0.0, 1.0);
    return vec4(mix(edge.rgb, fill.rgb, inside), 1) * covered * fill.a;
}

vec4 Paint();

void main()
{
    pixel = Paint();
    if (pixel.a < _Cut) discard;
}

#endif
