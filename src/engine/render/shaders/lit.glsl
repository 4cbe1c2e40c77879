// A surface in the colours of its mesh and its material.
// keywords: _FOGOFF SWAYING WAVING
// textures: _MainTex
// include: placed lit_parts yielding
#ifdef VERTEX
uniform vec4 _Color;
uniform float _Glow;
uniform float _GlowStrength; // of what pulses

vec3 SurfaceColour() { return vertexColour.rgb * _Color.rgb; }
float Glow() { return _Glow + _GlowStrength; }
void main() { PlaceLit(); }
#else
void main() {
    GiveWay();
    ShowLit(1.0, Sunshine(shadowPlace));
}
#endif
