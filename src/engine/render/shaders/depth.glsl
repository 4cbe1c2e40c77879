// include: placed
#ifdef VERTEX
void main() { gl_Position = worldToClip * vec4(PlacedPosition(), 1.0); }
#else
void main() {}
#endif
