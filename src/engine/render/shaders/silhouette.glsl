// The picture as a shape of one colour, a dark one unless the material has its own.
// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
uniform vec4 _Color;

void main() {
    float opacity = texture(picture, uv).a;
    ShowOnCanvas(vec4(_Color.a > 0.0 ? _Color.rgb : vec3(0.07, 0.1, 0.13), opacity));
}
#endif
