// Rectangles that cover parts of the picture.
BETWEEN vec2 place; // from (0, 0) in the picture's lower left corner to (1, 1)

#ifdef VERTEX
layout(location = 0) in vec4 area; // its lower left and its upper right corner

void main() {
    place = mix(area.xy, area.zw, vec2(gl_VertexID & 1, gl_VertexID >> 1));
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#endif
