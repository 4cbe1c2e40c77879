// keywords: _FOGOFF
// include: placed
FACE vec3 shadeLight;
FACE vec3 sunLight;
BETWEEN vec4 shadowPlace;
BETWEEN float haze;

#ifdef VERTEX
uniform vec4 _Color;

void main() {
    vec3 position = PlacedPosition();
    vec3 facing = PlacedNormal();
    vec3 colour = vertexColour.rgb * _Color.rgb;
    colour *= colour;
    shadeLight = colour * (mix(groundLight.rgb, skyLight.rgb, facing.y * 0.5 + 0.5) + LampLight(position, facing));
    sunLight = colour * sunColour.rgb * max(dot(facing, sunwards.xyz), 0.0);
    shadowPlace = ShadowPlace(position);
    haze = Fog(position);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() {
    vec3 light = shadeLight + sunLight * Sunshine(shadowPlace);
    shown = vec4(sqrt(mix(light, fogColour.rgb, haze)), 1.0);
}
#endif
