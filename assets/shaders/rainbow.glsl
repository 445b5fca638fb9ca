// A picture that runs through all colours, or glows.
#ifndef VERTEX
uniform float _HueControl;     // turns of the colour circle
uniform float _DiffusePower;   // 1: as it is, above: brighter

vec4 Paint()
{
    vec4 picture = Look(_MainTex, uv) * color.a;
    float turn = _HueControl * 6.2831853;
    vec3 axis = vec3(0.57735);
    vec3 turned = picture.rgb * cos(turn) + cross(axis, picture.rgb) * sin(turn) + axis * dot(axis, picture.rgb) * (1.0 - cos(turn));
    return vec4(clamp(turned * color.rgb * _DiffusePower, 0.0, picture.a), picture.a);
}
#endif
