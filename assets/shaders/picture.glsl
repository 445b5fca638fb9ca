// Pictures as they are, with a colour that multiplies and one that is added. Plain rectangles have no place in the texture.
#ifndef VERTEX
vec4 Paint()
{
    vec4 picture = Look(_MainTex, uv);
    if (uv.x < -1.0) picture = vec4(1);
    return vec4(picture.rgb * color.rgb + added.rgb * picture.a, picture.a) * color.a;
}
#endif
