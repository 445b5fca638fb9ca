// A picture that is sucked into a point: its near side goes first and draws the rest behind it. It needs a grid.
uniform vec4 _Target;    // on the screen, from (-1, -1) to (1, 1)
uniform float _Progress; // 0: at rest, 1: gone

#ifdef VERTEX
vec4 Bend(vec2 place, vec2 uv)
{
    float away = min(distance(place, _Target.xy) / 2.0, 1.0);
    float gone = smoothstep(away * 0.5, away * 0.5 + 0.5, _Progress);
    return vec4(mix(place, _Target.xy, gone), 0, 1);
}
#else
vec4 Paint() { return Look(_MainTex, uv) * color.a; }
#endif
