// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts evening
#ifdef VERTEX
uniform vec4 _Color;

vec3 SurfaceColour() { return vertexColour.rgb * mix(_Color.rgb * 0.5, _Color.rgb, Evening()); }
float Glow() { return Evening() * 0.9; }
void main() { PlaceLit(); }
#else
void main() { ShowLit(1.0, Sunshine(shadowPlace)); }
#endif
