layout(location = 0) in vec3 corner;

uniform mat4 toWorld;

out vec3 direction;

// A triangle that covers the whole render target, at the greatest depth.
void main()
{
    gl_Position = vec4(corner.xy, 0.99999, 1.0);
    vec4 far = toWorld * vec4(corner.xy, 1.0, 1.0);
    vec4 near = toWorld * vec4(corner.xy, 0.0, 1.0);
    direction = far.xyz / far.w - near.xyz / near.w;
}
