// keywords: _FOGOFF
BETWEEN vec3 position;
BETWEEN vec3 normal;
BETWEEN vec3 colour;
BETWEEN vec2 uv;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexUv;
layout(location = 4) in vec4 instanceRow0;
layout(location = 5) in vec4 instanceRow1;
layout(location = 6) in vec4 instanceRow2;

uniform vec4 _Color;

void main() {
    vec4 place = vec4(vertexPosition, 1.0);
    position = vec3(dot(instanceRow0, place), dot(instanceRow1, place), dot(instanceRow2, place));
    normal = vec3(dot(instanceRow0.xyz, vertexNormal), dot(instanceRow1.xyz, vertexNormal),
                  dot(instanceRow2.xyz, vertexNormal));
    vec3 tinted = vertexColour.rgb * _Color.rgb;
    colour = tinted * tinted;
    uv = vertexUv;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() {
#ifdef FACETED
    vec3 facing = normalize(cross(dFdy(position), dFdx(position)));
#else
    vec3 facing = normalize(normal);
#endif
    vec3 light = mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5);
    light += sunColour.rgb * max(dot(facing, sunwards.xyz), 0.0);
    vec3 result = mix(colour * light, fogColour.rgb, Fog(position));
    shown = vec4(sqrt(result), 1.0);
}
#endif
