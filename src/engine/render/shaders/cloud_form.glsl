// Which way the faces of a cloud look, as seen from somewhat below it: to the right, upwards and towards the eye. It is
// flat below.
// include: placed
BETWEEN vec3 position;

#ifdef VERTEX
void main() {
    vec3 flattened = vertexPosition * vec3(1.0, vertexPosition.y < 0.0 ? 0.2 : 1.0, 1.0);
    position = vec3(flattened.x, flattened.y * 0.97 + flattened.z * 0.25, flattened.z * 0.97 - flattened.y * 0.25);
    gl_Position = vec4(position.xy * instanceRow0.zw + instanceRow0.xy, -position.z, 1.0);
}
#else
void main() {
    vec3 facing = normalize(cross(dFdx(position), dFdy(position)));
    shown = vec4(facing * sign(facing.z) * 0.5 + 0.5, 1.0);
}
#endif
