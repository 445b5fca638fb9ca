// White, and soft towards the rim of a circle: wipes fog away.
#ifndef VERTEX
vec4 Paint()
{
    vec2 way = uv - 0.5;
    return vec4(clamp((0.25 - dot(way, way)) * 6.0, 0.0, 1.0));
}
#endif
