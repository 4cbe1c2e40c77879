// Rectangles that cover parts of the picture.
BETWEEN vec2 place; // from (0, 0) in the picture's lower left corner to (1, 1)
flat BETWEEN vec4 point; // as pixel

#ifdef VERTEX
void main() {
    place = Corner();
    point = pixel;
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#endif
