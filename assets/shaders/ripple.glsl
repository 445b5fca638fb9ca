// The whole screen as if a stone had fallen into it: one ring that spreads and calms down.
#ifndef VERTEX
uniform vec4 _Origin; // x, y from (0, 0) to (1, 1); width divided by height
uniform float _Progress;
uniform float _RadiusMax; // in heights of the screen

vec4 Paint()
{
    vec2 way = (uv - _Origin.xy) * vec2(_Origin.z, 1);
    float far = length(way), ring = (far - _Progress * _RadiusMax) / (_RadiusMax * 0.35 + 0.0001);
    float lift = sin(ring * 6.2832) * exp(-4.0 * ring * ring) * (1.0 - _Progress) * 0.02;
    return texture(_MainTex, uv - way / max(far, 0.0001) * lift / vec2(_Origin.z, 1));
}
#endif
