// A picture that leans back, as the matrix says. The matrix moves against the camera; here that has been done already.
#ifdef VERTEX
uniform mat4 _Matrix; // from design pixels

vec4 Bend(vec2 place, vec2 uv)
{
    vec4 at = _Matrix * vec4(place * _Screen * 0.5, 0, 1);
    at.x -= _Matrix[3].x;
    return at;
}
#else
vec4 Paint()
{
    vec4 picture = Look(_MainTex, uv);
    return vec4(picture.rgb * color.rgb, picture.a) * color.a;
}
#endif
