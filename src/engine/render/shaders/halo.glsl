// The air around a lamp, or before lit windows, shines while it is dark. It always turns to the eye.
// blend: add
// queue: 3000
// depth: read
// sides: both
// evenings: only
// include: placed
BETWEEN vec2 fromMiddle;
BETWEEN vec3 colour;

#ifdef VERTEX
uniform vec4 _Color;
uniform float _Ahead;    // metres towards the eye, so that it lies before the lamp itself
uniform float _NearFade; // metres from the eye at which it is gone; twice as far away it is whole

void main() {
    fromMiddle = vertexPosition.xz * 2.0;
    vec3 middle = vec3(instanceRow0.w, instanceRow1.w, instanceRow2.w);
    vec2 reach = fromMiddle * 0.5 * vec2(length(vec3(instanceRow0.x, instanceRow1.x, instanceRow2.x)),
                                         length(vec3(instanceRow0.z, instanceRow1.z, instanceRow2.z)));
    colour = _Color.rgb * ((1.0 - Fog(middle)) * evening);
    middle += normalize(cameraPosition - middle) * _Ahead;
    middle += normalize(toRightEdge.xyz) * reach.x + normalize(toTopEdge.xyz) * reach.y;
    gl_Position = worldToClip * vec4(middle, 1.0);
    colour *= clamp(gl_Position.w / max(_NearFade, 0.001) - 1.0, 0.0, 1.0);
}
#else
void main() {
    float near = max(1.0 - dot(fromMiddle, fromMiddle), 0.0);
    shown = vec4(colour, near * near * near * 0.5);
}
#endif
