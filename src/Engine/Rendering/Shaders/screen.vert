// One triangle over the whole viewport, at the far plane.
out vec2 v_spot;                           // -1 to 1

void main()
{
    v_spot = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    gl_Position = vec4(v_spot, 1.0, 1.0);
}
