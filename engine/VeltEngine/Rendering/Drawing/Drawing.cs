/*
 * Turns draw requests into GL calls at the moment they are made. The public methods find the
 * vertex array and object record for a draw, let Prepare bind targets, choose the program and send
 * fixed state, and only then issue GL's call, which uses whatever is set by that time.
 * InvertCulling, StateBlock and the two biases are shared settings that Prepare reads, so they
 * must be set before the draws they are meant for. SetViewProjection comes first too, because
 * shaders read its globals and DrawCells culls with its matrices.
 */
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Carries out draws at once: program, state, values, then GL's call. On the null device nothing remains to do.</summary>
internal static unsafe class Drawing
{
    static readonly int viewId = Shader.PropertyId("velt_MatrixV"), projectionId = Shader.PropertyId("velt_MatrixP"),
        viewProjectionId = Shader.PropertyId("velt_MatrixVP"), inverseViewId = Shader.PropertyId("velt_MatrixInvV"),
        inverseViewProjectionId = Shader.PropertyId("velt_MatrixInvVP"), mainTextureId = Shader.PropertyId("_MainTex");
    /// <summary>
    /// Shared by all blits, so each one has to clear it before putting its own picture in.
    /// </summary>
    static readonly MaterialPropertyBlock blitValues = new();

    /// <summary>Of the view; before the nearest and behind the farthest plane may lie what throws shadows.</summary>
    const int Sides = 4;

    /// <summary>
    /// Scratch space that DrawCells fills anew for each mesh. All six planes are written, but only
    /// the first four are tested, so the sides have to come before near and far.
    /// </summary>
    static readonly Plane[] planes = new Plane[6];
    /// <summary>
    /// Zero until the first procedural draw creates it.
    /// </summary>
    static uint emptyVertexArray;
    static Mesh? screenTriangle;
    static Material? copyMaterial;
    /// <summary>
    /// How many clip distances GL has enabled now, counted from distance 0. It starts at zero, as
    /// GL does.
    /// </summary>
    static int clipDistances;

    /// <summary>How often something was drawn since the start.</summary>
    public static long Count { get; private set; }

    /// <summary>
    /// Swaps which winding counts as the front. DrawRenderer changes it for the length of one draw.
    /// </summary>
    public static bool InvertCulling { get; set; }
    /// <summary>State that goes before that of the shaders, as far as its mask says.</summary>
    public static RenderStateBlock StateBlock { get; set; }
    /// <summary>
    /// Added to the bias of the pass itself. A StateBlock that replaces the raster state replaces
    /// this sum as well.
    /// </summary>
    public static float DepthBias { get; set; }
    public static float SlopeBias { get; set; }

    /// <summary>Pass chosen by <see cref="Material.SetPass"/>.</summary>
    public static (Material Material, int Pass)? Immediate { get; set; }

    public static Matrix4x4 View { get; private set; } = Matrix4x4.Identity;
    public static Matrix4x4 Projection { get; private set; } = Matrix4x4.Identity;

    public static void SetViewProjection(in Matrix4x4 view, in Matrix4x4 projection)
    {
        (View, Projection) = (view, projection);
        // The view is applied to a point first, then the projection, so it stands on the right.
        var both = projection * view;
        Shader.SetGlobalMatrix(viewId, view);
        Shader.SetGlobalMatrix(projectionId, projection);
        Shader.SetGlobalMatrix(viewProjectionId, both);
        Shader.SetGlobalMatrix(inverseViewId, view.Inverse);
        Shader.SetGlobalMatrix(inverseViewProjectionId, both.Inverse);
    }

    /// <summary>
    /// A negative pass draws all passes of the material, and each pass gets an object record of its
    /// own. With a renderer, its vertex array takes the place of the mesh's and the record can also
    /// hold where the object was before.
    /// </summary>
    public static void DrawMesh(Mesh mesh, in Matrix4x4 world, Material material, int subMesh, int pass, MaterialPropertyBlock? block, Renderer? renderer = null)
    {
        if (!GraphicsDevice.HasGl || mesh.IndexCount(subMesh) == 0)
            return;
        var vertices = renderer?.VertexArray ?? mesh.VertexArray;
        var (first, last) = Passes(material, pass);
        for (var i = first; i <= last; i++)
        {
            Prepare(material, i, block);
            var record = renderer is null ? ObjectRecords.Add(world) : ObjectRecords.Add(renderer, world);
            // A mesh divided into cells is culled piece by piece; without cells the whole submesh
            // goes out as one instance.
            if (mesh.Cells.Length == 0)
                DrawInstances(vertices, mesh, subMesh, record, 1);
            else
                DrawCells(vertices, mesh.Cells, world, record);
        }
    }

    /// <summary>Neighbours that are in view go together.</summary>
    static void DrawCells(uint vertexArray, MeshCell[] cells, in Matrix4x4 world, uint record)
    {
        GraphicsDevice.Gl.BindVertexArray(vertexArray);
        // With the world matrix multiplied in, the planes lie in the mesh's own space, and the
        // bounds of cells can be tested without moving them.
        FrustumPlanes.Of(Projection * View * world, planes);
        var view = new Frustum(planes.AsSpan(0, Sides));
        for (int i = 0, first; i < cells.Length; i++)
        {
            // Runs on to the first hidden cell or the end, and the outer loop then steps over that
            // hidden cell. If the cell at first is itself hidden, i stays equal to first and
            // nothing is drawn.
            for (first = i; i < cells.Length && view.Touches(cells[i].Bounds); i++) ;
            // One call spans from the first cell of a run to the end of its last, so neighbours in
            // the array must also be neighbours among the indices. Cells of 30 indices at 0 and 30
            // give 30 + 30 - 0 = 60 indices from 0.
            if (i > first)
                GraphicsDevice.Gl.DrawElementsInstancedBaseInstance(PrimitiveType.Triangles, (uint)(cells[i - 1].First + cells[i - 1].Count - cells[first].First), DrawElementsType.UnsignedInt,
                    (void*)(cells[first].First * sizeof(int)), 1, record);
        }
    }

    /// <summary>Part of a mesh at the places of so many records side by side.</summary>
    public static void DrawInstances(Mesh mesh, int subMesh, Material material, int pass, uint firstRecord, int count)
    {
        if (!GraphicsDevice.HasGl || mesh.IndexCount(subMesh) == 0)
            return;
        // The pass goes straight to the shader's list here, so a negative number does not mean all
        // passes as it does in DrawMesh.
        Prepare(material, pass, null);
        DrawInstances(mesh.VertexArray, mesh, subMesh, firstRecord, count);
    }

    /// <summary>Part of a mesh that bones move, for so many whose slots lie side by side in the <see cref="VertexMemory"/>.</summary>
    public static void DrawCrowd(Mesh mesh, int subMesh, Material material, int pass, nint slots, int count)
    {
        if (!GraphicsDevice.HasGl || mesh.IndexCount(subMesh) == 0)
            return;
        // The crowd variant is added to the material's keywords, which selects a program that
        // reads slots instead of object records.
        Prepare(material, pass, null, ShaderCompiler.CrowdVariant);
        // Slots is an offset in bytes, while the base instance counts whole slots. A slot is two
        // uints, 8 bytes, so offset 4096 becomes instance 512; the offset must be a multiple of 8.
        DrawInstances(mesh.BendingArray(VertexMemory.Handle), mesh, subMesh, (uint)(slots / CrowdMemory.SlotSize), count);
    }

    static void DrawInstances(uint vertexArray, Mesh mesh, int subMesh, uint firstRecord, int count)
    {
        // Record attributes advance once per instance and start at the base instance, so
        // firstRecord alone decides which records are read. IndexStart counts indices, and GL
        // wants bytes.
        GraphicsDevice.Gl.BindVertexArray(vertexArray);
        GraphicsDevice.Gl.DrawElementsInstancedBaseInstance(Primitive(mesh.TopologyOf(subMesh)), mesh.IndexCount(subMesh), DrawElementsType.UnsignedInt,
            (void*)(mesh.IndexStart(subMesh) * sizeof(int)), (uint)count, firstRecord);
    }

    public static void DrawPlaces(Mesh mesh, int subMesh, Material material, int pass, MeshPlaces places)
    {
        if (!GraphicsDevice.HasGl)
            return;
        // Records lie side by side only up to MostAtOnce, so larger numbers are split: 2500 places
        // become draws of 1024, 1024 and 452. Each batch is written before its draw, and a count
        // of zero draws nothing.
        for (var start = 0; start < places.Count; start += ObjectRecords.MostAtOnce)
        {
            var records = ObjectRecords.Reserve(Math.Min(places.Count - start, ObjectRecords.MostAtOnce), out var first);
            places.Write(start, records);
            DrawInstances(mesh, subMesh, material, pass, first, records.Length);
        }
    }

    /// <summary>What lies before the near plane is drawn onto it, for shadows.</summary>
    public static void ClampDepth(bool on)
    {
        // GlState does not track this switch, so it stays on for later draws until it is turned
        // off here.
        if (!GraphicsDevice.HasGl)
            return;
        if (on)
            GraphicsDevice.Gl.Enable(EnableCap.DepthClamp);
        else
            GraphicsDevice.Gl.Disable(EnableCap.DepthClamp);
    }

    /// <summary>One part of a renderer at its place. Mirrored objects keep their front faces.</summary>
    public static void DrawRenderer(Renderer renderer, Material material, int part, int pass)
    {
        // A material may have more parts than the mesh; those beyond its submeshes are passed
        // over.
        if (renderer.Mesh is not { } mesh || part >= mesh.SubMeshCount)
            return;
        var world = renderer.WorldMatrix;
        // A negative determinant means the matrix mirrors, as a scale of (-1, 1, 1) does, and that
        // reverses the winding of triangles. The exclusive or lets a mirrored object cancel an
        // inversion that was already asked for.
        var (invert, mirrored) = (InvertCulling, world.Determinant < 0);
        InvertCulling = invert ^ mirrored;
        DrawMesh(mesh, world, material, part, pass, renderer.ValuesOf(part), renderer);
        // Prepare has read the flag by now, so it goes back to what the caller had set.
        InvertCulling = invert;
    }

    public static void DrawMeshIndirect(Mesh mesh, int subMesh, Material material, int pass, ComputeBuffer arguments, int byteOffset, MaterialPropertyBlock? block)
    {
        if (!GraphicsDevice.HasGl)
            return;
        // The counts and the base instance come from the argument buffer. Hold sets a stride of
        // zero, so whatever they say, each instance reads this one record.
        var vertices = mesh.VertexArray;
        // How many there are is the device's affair.
        ObjectRecords.Hold(vertices, ObjectRecords.Add(Matrix4x4.Identity));
        var (first, last) = Passes(material, pass);
        for (var i = first; i <= last; i++)
        {
            Prepare(material, i, block);
            GraphicsDevice.Gl.BindVertexArray(vertices);
            GraphicsDevice.Gl.BindBuffer(BufferTargetARB.DrawIndirectBuffer, arguments.Handle);
            GraphicsDevice.Gl.DrawElementsIndirect(Primitive(mesh.TopologyOf(subMesh)), DrawElementsType.UnsignedInt, (void*)byteOffset);
        }
        // The vertex array belongs to the mesh. Without this, its ordinary draws would keep
        // reading the held record.
        ObjectRecords.Follow(vertices);
    }

    public static void DrawProcedural(in Matrix4x4 world, Material material, int pass, Topology topology, int vertices, int instances, MaterialPropertyBlock? block)
    {
        if (!GraphicsDevice.HasGl || vertices <= 0 || instances <= 0)
            return;
        // GL needs a vertex array even when shaders make up the vertices themselves. This one
        // carries nothing but the object record.
        if (emptyVertexArray == 0)
        {
            GraphicsDevice.Gl.CreateVertexArrays(1, out emptyVertexArray);
            ObjectRecords.Arrange(emptyVertexArray);
        }
        // No Follow is needed afterwards, because this array is used only here and is held anew in
        // each call.
        ObjectRecords.Hold(emptyVertexArray, ObjectRecords.Add(world));
        var (first, last) = Passes(material, pass);
        for (var i = first; i <= last; i++)
        {
            Prepare(material, i, block);
            GraphicsDevice.Gl.BindVertexArray(emptyVertexArray);
            GraphicsDevice.Gl.DrawArraysInstanced(Primitive(topology), 0, (uint)vertices, (uint)instances);
        }
    }

    /// <summary>Draws a part of a vertex array that somebody else keeps.</summary>
    public static void DrawIndexed(uint vertexArray, int firstIndex, int indices, Material material, int pass, MaterialPropertyBlock? block, in Matrix4x4 world)
    {
        // The first index counts 32-bit indices, and the pass must be an actual number, not a
        // negative one.
        Prepare(material, pass, block);
        GraphicsDevice.Gl.BindVertexArray(vertexArray);
        GraphicsDevice.Gl.DrawElementsInstancedBaseInstance(PrimitiveType.Triangles, (uint)indices, DrawElementsType.UnsignedInt, (void*)(firstIndex * sizeof(int)), 1, ObjectRecords.Add(world));
    }

    /// <summary>Quads in the world, from a vertex array whose indices count from the first of them.</summary>
    public static void DrawQuads(uint vertexArray, int firstVertex, int quads, Material material, int pass, MaterialPropertyBlock? block)
    {
        // Six 16-bit indices make a quad, so 3 quads take 18. GL adds firstVertex to each index,
        // which lets one index pattern serve quads anywhere in the vertex buffer.
        Prepare(material, pass, block);
        GraphicsDevice.Gl.BindVertexArray(vertexArray);
        GraphicsDevice.Gl.DrawElementsInstancedBaseVertexBaseInstance(PrimitiveType.Triangles, (uint)quads * 6, DrawElementsType.UnsignedShort, null, 1, firstVertex, ObjectRecords.Add(Matrix4x4.Identity));
    }

    /// <summary>Covers a target with a picture, or with whatever a material makes of it.</summary>
    public static void Blit(RenderTargetId source, RenderTargetId target, Material? material, int pass)
    {
        // Must come before Bind: the source may be the active target, and binding changes which
        // one that is.
        var picture = RenderTargets.TextureOf(source);
        // Old depths must not keep the picture out, so only a target that is nothing but depth gets its depth bound.
        if (target.Kind != RenderTargetId.Source.Active)
            RenderTargets.Bind([target], RenderTargets.TextureOf(target) is RenderTexture { HasColor: false } ? target : RenderTargetId.None);
        // Targets are bound even without GL, so what counts as active stays right on the null
        // device.
        if (!GraphicsDevice.HasGl)
            return;
        blitValues.Clear();
        if (picture is not null)
            blitValues.SetTexture(mainTextureId, picture);
        // With identity matrices the triangle's corners are already clip coordinates. The view
        // from before is put back after the draw.
        var (view, projection) = (View, Projection);
        SetViewProjection(Matrix4x4.Identity, Matrix4x4.Identity);
        DrawMesh(screenTriangle ??= MakeScreenTriangle(), Matrix4x4.Identity, material ?? (copyMaterial ??= new Material(Shader.Find("Velt/Copy")!)), 0, pass, blitValues);
        SetViewProjection(view, projection);
    }

    /// <param name="kind">Added to what the material's keywords ask for.</param>
    static void Prepare(Material material, int pass, MaterialPropertyBlock? block, ulong kind = 0)
    {
        // The program and state are chosen only once the right framebuffer is bound. The order
        // below matters too: the number of clip distances is known only from the program.
        RenderTargets.Activate();
        var shader = material.Shader;
        var source = shader.Passes[pass];
        var values = new ValueLookup(block, material.Values, shader.Defaults);
        var program = source.ProgramOf(material.Variant | kind);
        program.Use(values);
        SwitchClipping(program.ClipDistances);
        GlState.Apply(Masked(StateOf(source.State, values)), InvertCulling);
        // Counts prepared passes, not GL calls: a thousand instances are one, and so are several
        // runs of cells.
        Count++;
    }

    /// <summary>
    /// Most settings are looked up among the values, so a material can change them; nonzero means
    /// on. The two biases come from the pass and get the global ones added.
    /// </summary>
    static PipelineState StateOf(PassStateSource s, in ValueLookup values) => new(
        new DepthState(values.Resolve(s.DepthWrite) != 0, (CompareFunction)values.Resolve(s.DepthTest)),
        new StencilState(values.Resolve(s.Stencil) != 0, (byte)values.Resolve(s.StencilReadMask), (byte)values.Resolve(s.StencilWriteMask),
            (CompareFunction)values.Resolve(s.StencilCompare), (StencilOp)values.Resolve(s.StencilPass), (StencilOp)values.Resolve(s.StencilFail), (StencilOp)values.Resolve(s.StencilDepthFail)),
        values.Resolve(s.StencilRef),
        new BlendState(values.Resolve(s.Blend) != 0, (BlendFactor)values.Resolve(s.BlendSource), (BlendFactor)values.Resolve(s.BlendTarget),
            (BlendFactor)values.Resolve(s.BlendSourceAlpha), (BlendFactor)values.Resolve(s.BlendTargetAlpha)),
        new RasterState((CullMode)values.Resolve(s.Cull), s.DepthBias + DepthBias, s.SlopeBias + SlopeBias),
        (byte)values.Resolve(s.ColorMask));

    /// <summary>
    /// Replaces whole groups, never single fields. The stencil bit brings its reference value
    /// along, and the colour mask always stays that of the pass.
    /// </summary>
    static PipelineState Masked(in PipelineState own)
    {
        var (s, mask) = (StateBlock, StateBlock.Mask);
        if (mask == RenderStateMask.None)
            return own;
        return own with
        {
            Blend = (mask & RenderStateMask.Blend) != 0 ? s.Blend : own.Blend,
            Raster = (mask & RenderStateMask.Raster) != 0 ? s.Raster : own.Raster,
            Depth = (mask & RenderStateMask.Depth) != 0 ? s.Depth : own.Depth,
            Stencil = (mask & RenderStateMask.Stencil) != 0 ? s.Stencil : own.Stencil,
            StencilRef = (mask & RenderStateMask.Stencil) != 0 ? s.StencilRef : own.StencilRef,
        };
    }

    static void SwitchClipping(int distances)
    {
        // The counter is also the next distance to enable: going from 0 to 2 enables 0 and 1.
        for (; clipDistances < distances; clipDistances++)
            GraphicsDevice.Gl.Enable(EnableCap.ClipDistance0 + clipDistances);
        // Counts down before disabling, as the last enabled distance is one below the counter:
        // from 2 to 1 disables distance 1.
        while (clipDistances > distances)
            GraphicsDevice.Gl.Disable(EnableCap.ClipDistance0 + --clipDistances);
    }

    /// <summary>
    /// With two passes, -1 gives (0, 1), which is both, and 5 gives (5, 1), an empty range that
    /// makes the callers' loops draw nothing.
    /// </summary>
    static (int First, int Last) Passes(Material material, int pass) => pass < 0 ? (0, material.PassCount - 1) : (pass, Math.Min(pass, material.PassCount - 1));

    static PrimitiveType Primitive(Topology t) => t == Topology.Lines ? PrimitiveType.Lines : PrimitiveType.Triangles;

    /// <summary>One triangle whose visible part is the whole target.</summary>
    static Mesh MakeScreenTriangle()
    {
        // The target reaches from -1 to 1, half of each short side, so coordinates that run to 2
        // are exactly 1 at its edge. The corners go clockwise, which GlState takes for the front
        // unless faces are flipped.
        var mesh = new Mesh { Name = "screen" };
        mesh.SetVertices([new Vector3(-1, -1), new Vector3(-1, 3), new Vector3(3, -1)]);
        mesh.SetUVs<Vector2>(0, [new Vector2(0, 0), new Vector2(0, 2), new Vector2(2, 0)]);
        mesh.SetIndices<int>([0, 1, 2], Topology.Triangles, 0);
        return mesh;
    }
}
