// A picture that flashes: at 1 it is twice as bright.
#ifndef VERTEX
uniform float _MultiplyStrenght;

vec4 Paint()
{
    vec4 picture = Look(_MainTex, uv);
    return vec4(min(picture.rgb * color.rgb * (1.0 + _MultiplyStrenght), picture.a), picture.a) * color.a;
}
#endif
