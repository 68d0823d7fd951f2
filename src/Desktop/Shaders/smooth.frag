out vec4 seen;

uniform sampler2D picture;

vec3 at(ivec2 pixel)
{
    return texelFetch(picture, clamp(pixel, ivec2(0), textureSize(picture, 0) - 1), 0).rgb;
}

// Blends each pixel on an edge with its neighbours along that edge, which smooths the steps of slanting edges.
void main()
{
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec3 own = at(pixel);
    vec3 left = at(pixel - ivec2(1, 0));
    vec3 right = at(pixel + ivec2(1, 0));
    vec3 lower = at(pixel - ivec2(0, 1));
    vec3 upper = at(pixel + ivec2(0, 1));
    const vec3 brightness = vec3(0.3, 0.6, 0.1);
    float across = abs(dot(left + right - 2.0 * own, brightness));
    float upright = abs(dot(lower + upper - 2.0 * own, brightness));
    vec3 along = upright > across ? left + right : lower + upper;
    seen = vec4(mix(own, along * 0.5, clamp(max(across, upright) * 3.0 - 0.2, 0.0, 0.6)), 1.0);
}
