// Letters from pages of distances, of which 0.5 is the edge. `added` is the colour of the outline, its alpha the width.
#ifndef VERTEX
const float Reach = 6.0; // in pixels of the page, how far the distances go

vec4 Paint()
{
    float distance = texture(_MainTex, uv).r;
    vec2 across = fwidth(uv * vec2(textureSize(_MainTex, 0)));     // a pixel of the screen, in those of the page
    float soft = max(length(across) * 0.7071 / (2.0 * Reach), 0.01);
    float inside = clamp((distance - 0.5) / soft + 0.5, 0.0, 1.0);
    float covered = inside;
    if (added.a > 0.0)
        covered = clamp((distance - 0.5 + added.a * 0.5) / soft + 0.5, 0.0, 1.0) * clamp(distance * 2.0 * Reach, 0.0, 1.0);
    return vec4(added.a > 0.0 ? mix(added.rgb, color.rgb, inside) : color.rgb, 1) * covered * color.a;
}
#endif
