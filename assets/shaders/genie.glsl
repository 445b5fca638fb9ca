// A picture that is sucked into a point: its near side goes first and draws the rest behind it. It needs a grid.
uniform vec4 _Target;    // on the screen, from (-1, -1) to (1, 1)
uniform float _Progress; // 0: at rest, 1: gone

#ifdef VERTEX
vec4 Bend(vec2 place, vec2 uv)
{
    float away = max(distance(place, _Target.xy), 0.05);
    float left = pow(1.0 - _Progress, 1.2 / (away * away)); // of its way
    return vec4(mix(_Target.xy, place, left), 0, 1);
}
#else
vec4 Paint() { return Look(_MainTex, uv) * color.a; }
#endif
