// The ordinary one. Pictures have a colour that multiplies and one that is added; letters have a colour and an outline. The
// place in the texture tells what it is: far to the left a plain rectangle, far to the right a letter.
#ifndef VERTEX
uniform sampler2D _Letters;

vec4 Paint()
{
#ifdef LETTERS
    return Letter(_Letters, uv - vec2(2, 0), color, added);
#endif
#ifndef BY_PROCESSOR // it works through all branches for each pixel
    if (uv.x > 1.5) return Letter(_Letters, uv - vec2(2, 0), color, added);
#endif
    vec4 picture = Look(_MainTex, uv);
    if (uv.x < -1.0) picture = vec4(1);
    return vec4(picture.rgb * color.rgb + added.rgb * picture.a, picture.a) * color.a;
}
#endif
