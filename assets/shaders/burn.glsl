// A picture that burns away from its lower edge, pixel by pixel.
#ifndef VERTEX
uniform float _BurnProgress; // 0: whole, 1: gone

const vec4 Char = vec4(0.14, 0.10, 0.18, 1);
const vec4 Ember = vec4(0.87, 0.36, 0.25, 1);
const vec4 Flame = vec4(0.98, 0.82, 0.36, 1);

float Chance(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

// Soft hills between 0 and 1.
float Hills(vec2 p)
{
    vec2 cell = floor(p), part = smoothstep(0.0, 1.0, fract(p));
    return mix(mix(Chance(cell), Chance(cell + vec2(1, 0)), part.x), mix(Chance(cell + vec2(0, 1)), Chance(cell + vec2(1, 1)), part.x), part.y);
}

vec4 Paint()
{
    vec4 picture = Look(_MainTex, uv);
    vec2 pixel = floor(uv * vec2(textureSize(_MainTex, 0)));
    float resists = uv.y * 0.6 + Hills(pixel / 7.0) * 0.25 + Hills(pixel / 2.5) * 0.12 + Chance(pixel) * 0.03;
    float left = resists - (_BurnProgress * 1.16 - 0.16);
    if (left > 0.16) return picture * color.a;
    if (left <= 0.0) return vec4(0);
    vec4 edge = left > 0.09 ? vec4(picture.rgb * 0.5 + Char.rgb * 0.5 * picture.a, picture.a) : (left > 0.05 ? Char : left > 0.02 ? Ember : Flame) * picture.a;
    return edge * color.a;
}
#endif
