// Of rectangles that cover parts of the picture.
#ifdef VERTEX
layout(location = 0) in vec4 area; // its lower left and its upper right corner

// From (0, 0) in the picture's lower left corner to (1, 1).
vec2 Corner() {
    int corner = min(gl_VertexID, 6 - gl_VertexID); // of two triangles: 0 1 2, 3 2 1
    return mix(area.xy, area.zw, vec2(corner & 1, corner >> 1));
}
#endif
