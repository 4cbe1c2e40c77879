// keywords: _FOGOFF
// textures: _MainTex
// include: placed lit_parts
#ifdef VERTEX
uniform vec4 _Color;
uniform float _LightStrength;

vec3 SurfaceColour() { return vertexColour.rgb * _Color.rgb; }
float Glow() { return min(_LightStrength * 1.5, 1.15); } // more would take its colour
void main() { PlaceLit(); }
#else
void main() { ShowLit(1.0, Sunshine(shadowPlace)); }
#endif
