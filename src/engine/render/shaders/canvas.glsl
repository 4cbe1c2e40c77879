// include: canvas_parts
#ifdef VERTEX
void main() { PlaceOnCanvas(vertexPosition); }
#else
void main() { ShowOnCanvas(texture(picture, uv)); }
#endif
