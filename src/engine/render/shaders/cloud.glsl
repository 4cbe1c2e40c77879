// A cloud far away, lit by what its picture says of its form.
// blend: alpha
// depth: read
// sides: both
// include: placed
BETWEEN vec2 uv;
BETWEEN vec3 shadeLight; // from all sides, and of the air before it
flat BETWEEN vec3 sunLight;
BETWEEN vec3 lightThrough; // where it is thin
flat BETWEEN vec2 edgeSide; // where that shows
flat BETWEEN vec3 sunSide; // to the right, upwards and towards the eye
flat BETWEEN float solidity;

#ifdef VERTEX
uniform float _CloudDarkness;

// Edges before the sun burn, and those before the moon still more beside the dark.
float EdgeLight(vec3 direction) {
    float near = Square(max(dot(direction, TowardsLight()), 0.0));
    float burning = mix(0.6 * near, 0.3 * Square(Square(near)), nightfall) + 2.0 * pow(near, 16.0);
    return burning * (1.0 + 0.8 * nightfall) * Fade(0.3, 0.6, sunwards.y);
}

// From 0 to 1 how far the light comes from a low sun or the moon.
float Lowness() { return max(Fade(0.2, 0.5, sunwards.y), nightfall); }

// From 0 to 1 how far a cloud grows. Most leave the sun and the moon free; strays come out only in their low light.
float Growth(vec3 ahead, float width, bool isStray) {
    if (isStray) return Lowness();
    return smoothstep(0.2, 0.8, distance(ahead, sunwards) / (0.6 * width + 0.06) + 1.0 - length(TowardsLight()));
}

void main() {
    // Its place as the eye sees it and its width; where its picture lies in that of all forms; which way round it is,
    // its opacity, its tallness and whether it is a stray.
    vec2 corner = vertexPosition.xy;
    vec3 ahead = normalize(instanceRow0.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), ahead)) * instanceRow2.x;
    float width = instanceRow0.w;
    width *= Growth(ahead, width / length(instanceRow0.xyz), instanceRow2.w > 0.5);
    vec3 above = cross(ahead, right) * instanceRow2.x;
    uv = instanceRow1.xy + (corner + vec2(0.5, 0.0)) * instanceRow1.zw;
    // Undersides lie level in the picture, wherever they are in it.
    vec3 level = normalize(vec3(toRightEdge.x, 0.0, toRightEdge.z));
    vec3 place = level * (corner.x * instanceRow2.x);
    float sunk = instanceRow2.w > 0.5 ? 0.0 : 0.45 * Lowness(); // heaps sink in the evening
    place += cross(cameraAhead.xyz, level) * ((corner.y * 0.5 - 0.06) * instanceRow2.z * (1.0 - sunk));
    place = instanceRow0.xyz + place * width;
    gl_Position = worldToClip * vec4(cameraPosition + place, 1.0);
    gl_Position.z = gl_Position.w;

    solidity = instanceRow2.y * (1.0 - ThickFog());
    float clear = mix(mix(0.45, 0.8, darkClouds), 1.0, smoothstep(0.03, 0.2, ahead.y)); // of haze

    // Clouds are soft: light reaches far around them, and some shines through.
    float open = 0.6 + 0.35 * corner.y;
    float left = clear * (1.0 - _CloudDarkness * (1.0 - 0.2 * open * open)); // of all light, by dark clouds
    shadeLight = mix(skyLight, zenith, 0.3) * (0.35 + 0.9 * corner.y) + fogColour * (0.3 - 0.1 * corner.y);
    shadeLight *= left;
    shadeLight += SkyLight(normalize(place)) * (1.0 - clear);
    sunLight = (sunColour * vec3(0.37, 0.30, 0.20) * (1.0 - 0.45 * nightfall) + lowLight * 0.3) * left;
    // Low light leaves cool undersides.
    float low = Lowness() * (1.0 - darkClouds);
    vec3 lit = TowardsLight();
    // How far it stands before the sun or the moon.
    float before = low * pow(max(dot(ahead, lit), 0.0), 60.0);
    shadeLight *= mix(vec3(1.0), vec3(0.7, 0.72, 0.86), low);
    shadeLight += fogColour * (0.2 * before * left);
    // Whoever looks towards the light sees their dark side.
    float against = low * smoothstep(0.3, 0.95, dot(ahead, lit));
    sunLight *= (1.0 + 0.8 * low) * (1.0 - 0.7 * max(before, against));
    shadeLight *= mix(vec3(1.0), vec3(0.86, 0.8, 0.92), against * (1.0 - nightfall));
    // Even before the sun a cloud shows its form, as if light came a little from the eye's side.
    float upwards = mix(0.5, 0.25, low) + 0.5 * dot(above, lit);
    sunSide = normalize(vec3(dot(right, lit), upwards, 0.35 - 0.35 * against));
    edgeSide = vec2(dot(right, lit), dot(above, lit));
    edgeSide *= 40.0 / (1.0 + 40.0 * length(edgeSide));
    edgeSide.y += before;
    lightThrough = sunColour * (EdgeLight(normalize(place)) * (1.0 + 2.0 * before) * left);
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uv);
    vec2 aside = form.rg * 2.0 - 1.0;
    float open = min(2.0 * form.b, 1.0), thin = max(2.0 * form.b - 1.0, 0.0);
    float sunny = dot(vec3(aside, sqrt(max(1.0 - dot(aside, aside), 0.0))), sunSide) * 0.5 + 0.5;
    float tone = smoothstep(0.15, 0.85, sunny * (0.4 + 0.6 * open));
    vec3 light = shadeLight * mix(vec3(0.62, 0.7, 0.82), vec3(1.0), tone) + sunLight * (1.1 * tone);
    light += lightThrough * (thin * clamp(2.5 * dot(aside, edgeSide), 0.0, 1.0));
    shown = vec4(sqrt(light), form.a * solidity);
}
#endif
