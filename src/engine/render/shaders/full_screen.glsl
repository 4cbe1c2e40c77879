// One triangle that covers the whole picture.
BETWEEN vec2 place; // from (0, 0) in the lower left corner to (1, 1)

#ifdef VERTEX
void main() {
    place = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#endif
