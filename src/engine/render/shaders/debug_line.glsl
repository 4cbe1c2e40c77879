BETWEEN vec4 colour;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec4 vertexColour;

void main() {
    colour = vertexColour;
    gl_Position = worldToClip * vec4(vertexPosition, 1.0);
}
#else
void main() { shown = colour; }
#endif
