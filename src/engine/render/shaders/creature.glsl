// What can fade, dissolve, turn grey or glow.
// blend: alpha
// queue: 2600
// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts
BETWEEN vec3 within;

#ifdef VERTEX
uniform vec4 _Color;
uniform float _GlowStrength;
uniform float _NeutralAmount;
uniform float _CrackExpansion;

vec3 SurfaceColour() {
    vec3 own = vertexColour.rgb * _Color.rgb;
    return mix(own, vec3(dot(own, vec3(0.3, 0.59, 0.11))), _NeutralAmount);
}
float Glow() { return _GlowStrength + _CrackExpansion; }

void main() {
    within = vertexPosition;
    PlaceLit();
}
#else
uniform float _Opacity;
uniform float _Alpha;
uniform float _IceOpacity;
uniform float _DissolveAmount;
uniform float ArtificialRefractAmount;

void main() {
    // Small cells vanish one after the other.
    vec3 cell = floor(within * 9.0);
    float grain = fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
    float left = step(_DissolveAmount, grain * 0.98 + 0.01);
    ShowLit(_Opacity * _Alpha * _IceOpacity * left * (1.0 - ArtificialRefractAmount * 0.8));
}
#endif
