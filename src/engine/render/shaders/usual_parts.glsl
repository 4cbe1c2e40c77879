// A surface in the colours of its mesh and its material. A shader says how it is shown.
#ifdef VERTEX
uniform vec4 _Color;
uniform float _Glow;

vec3 SurfaceColour() { return vertexColour.rgb * _Color.rgb; }
float Glow() { return _Glow; }
void main() { PlaceLit(); }
#endif
