// The picture as a dark shape.
// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
void main() {
    float opacity = texture(picture, uv).a;
    ShowOnCanvas(vec4(vec3(0.07, 0.1, 0.13), opacity));
}
#endif
