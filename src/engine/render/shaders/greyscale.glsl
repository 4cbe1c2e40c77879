// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
void main() {
    vec4 texel = texture(picture, uv);
    ShowOnCanvas(vec4(vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11))), texel.a));
}
#endif
