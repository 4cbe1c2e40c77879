// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts
#ifdef VERTEX
uniform vec4 _Color;
uniform float _SceneLightness; // 1 while lamps burn

vec3 SurfaceColour() { return vertexColour.rgb * mix(_Color.rgb * 0.5, _Color.rgb, _SceneLightness); }
float Glow() { return _SceneLightness * 0.9; }
void main() { PlaceLit(); }
#else
void main() { ShowLit(1.0, Sunshine(shadowPlace)); }
#endif
