// The island as its map shows it, and fog over what nobody has seen. The fog has the pixels of the map, drifts, and is
// brighter where it ends.
#ifndef VERTEX
uniform sampler2D _FogTex; // white where it has cleared
uniform sampler2D _FogNoise;
uniform float _FogOpacity;

vec4 Paint()
{
    const vec3 abyss = vec3(0.114, 0.208, 0.341), deep = vec3(0.129, 0.353, 0.510), tide = vec3(0.169, 0.529, 0.651), mint = vec3(0.624, 0.890, 0.804);
    vec4 map = Look(_MainTex, uv);
    vec2 at = floor(uv * 1024.0) / 1024.0;
    float wisps = texture(_FogNoise, at * 0.6 + _Time * vec2(0.0008, 0)).r * 0.6 + texture(_FogNoise, at * 1.9 - _Time * vec2(0.0011, 0)).r * 0.4;
    float unseen = 1.0 - texture(_FogTex, at).r;
    float fog = unseen + (wisps - 0.5) * min(0.5, unseen * 2.0); // no wisp stays behind over cleared land
    if (fog < 0.15) return map;
    if (fog < 0.35) return vec4(mix(map.rgb, mint, 0.35), 1);
    if (fog < 0.55) return vec4(mix(map.rgb, tide, 0.7), 1);
    vec3 cloud = wisps > 0.58 ? deep * 1.12 : wisps > 0.42 ? deep : mix(abyss, deep, 0.5);
    return vec4(mix(map.rgb, cloud, _FogOpacity), 1);
}
#endif
