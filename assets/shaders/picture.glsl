// The ordinary one. Pictures have a colour that multiplies and one that is added; letters have a colour and an outline. The
// place in the texture tells what it is: far to the left a plain rectangle, far to the right a letter.
#ifndef VERTEX
uniform sampler2D _Letters;

vec4 Paint()
{
#if defined(LETTERS)
    const bool isLetter = true;
#elif defined(PICTURES)
    const bool isLetter = false;
#else
    bool isLetter = uv.x > 1.5;
#endif
    if (isLetter) return Letter(_Letters, uv - vec2(2, 0), color, added);
    vec4 picture = Look(_MainTex, uv);
    if (uv.x < -1.0) picture = vec4(1);
    return vec4(picture.rgb * color.rgb + added.rgb * picture.a, picture.a) * color.a;
}
#endif
