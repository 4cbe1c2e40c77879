#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexUv;
layout(location = 4) in vec4 instanceRow0;
layout(location = 5) in vec4 instanceRow1;
layout(location = 6) in vec4 instanceRow2;

vec3 PlacedPosition() {
    vec4 place = vec4(vertexPosition, 1.0);
    return vec3(dot(instanceRow0, place), dot(instanceRow1, place), dot(instanceRow2, place));
}

vec3 PlacedNormal() {
    return normalize(vec3(dot(instanceRow0.xyz, vertexNormal), dot(instanceRow1.xyz, vertexNormal),
                          dot(instanceRow2.xyz, vertexNormal)));
}
#endif
