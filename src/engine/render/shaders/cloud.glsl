// A cloud far away, lit by what its picture says of its form.
// blend: alpha
// depth: read
// sides: both
// include: placed
BETWEEN vec2 uv;
BETWEEN vec3 evenLight; // from all sides, and of the air before it
flat BETWEEN vec3 lightFromRight;
flat BETWEEN vec3 lightFromAbove;
flat BETWEEN vec3 lightThrough; // where it is thin
flat BETWEEN vec2 sunSide;
flat BETWEEN float solidity;

#ifdef VERTEX
uniform float _CloudDarkness;

void main() {
    // Its place as the eye sees it and its width; where its picture lies in that of all forms; which way round it is,
    // its opacity and its tallness.
    vec2 corner = vertexPosition.xy;
    vec3 ahead = normalize(instanceRow0.xyz);
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), ahead)) * instanceRow2.x;
    vec3 above = cross(ahead, right) * instanceRow2.x;
    uv = instanceRow1.xy + (corner + vec2(0.5, 0.0)) * instanceRow1.zw;
    vec3 place = right * corner.x + above * ((corner.y * 0.5 - 0.06) * instanceRow2.z);
    place = instanceRow0.xyz + place * instanceRow0.w;
    gl_Position = worldToClip * vec4(cameraPosition.xyz + place, 1.0);
    gl_Position.z = gl_Position.w;

    // Faint ones take the sky's colour, but hide the stars.
    float opacity = instanceRow2.y, near = smoothstep(0.03, 0.3, ahead.y);
    float clear = mix(mix(0.45, 0.8, lowLight.a), 1.0, near) * opacity;
    solidity = min(opacity * 4.0, 1.0);

    // Clouds are soft: light reaches far around them, and some shines through.
    float behind = max(dot(ahead, sunwards.xyz), 0.0), open = 0.6 + 0.35 * corner.y;
    float left = clear * (1.0 - _CloudDarkness * (1.0 - 0.2 * open * open)); // of all light, by dark clouds
    vec3 sunny = (sunColour.rgb * 0.75 + lowLight.rgb * 0.3) * (left * (1.0 - 0.55 * behind * behind));
    vec3 shade = mix(skyLight.rgb, zenith.rgb, 0.4) * open + fogColour.rgb * (0.25 - 0.25 * corner.y);
    evenLight = sunny * 0.5 + shade * left;
    evenLight += SkyLight(normalize(place)) * (1.0 - clear);
    lightFromRight = sunny * (0.6 * dot(right, sunwards.xyz));
    lightFromAbove = sunny * (0.55 * dot(above, sunwards.xyz) + 0.15) + skyLight.rgb * (0.35 * left);
    sunSide = vec2(dot(right, sunwards.xyz), dot(above, sunwards.xyz));
    sunSide *= 12.0 / (1.0 + 12.0 * length(sunSide));
    lightThrough = sunColour.rgb * ((0.3 + 2.2 * behind * behind) * left);
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uv);
    vec2 facing = form.rg * 2.0 - 1.0;
    vec3 light = evenLight + lightFromRight * facing.x + lightFromAbove * facing.y;
    light += lightThrough * (Square(1.0 - form.b) * max(dot(facing, sunSide), 0.0));
    shown = vec4(sqrt(max(light, 0.0)), form.a * solidity);
}
#endif
