/*
 * Records draws for later: the public methods store their arguments in record structs, and Run
 * passes them to Drawing, DrawQueue, ShadowCasters, a library function or the device. Property
 * blocks go through Copy while recording, whereas materials, renderers and places are kept by
 * reference and are used as they are when the list runs. The order of recording is the order in
 * which state, targets and samples take effect. ToString describes each command, mostly with the
 * help of Describe.
 */
using System.Runtime.InteropServices;

namespace VeltEngine;

public sealed partial class CommandList
{
    // Pass -1 draws all passes.

    public void DrawMesh(Mesh m, Matrix4x4 world, Material mat, int subMesh = 0, int pass = -1, MaterialPropertyBlock? block = null) =>
        Record(new MeshDraw(m, world, mat, subMesh, pass, Copy(block)));

    /// <summary>The mesh at all the places that are listed when the commands run.</summary>
    public void DrawMeshes(Mesh m, MeshPlaces places, Material mat, int subMesh = 0, int pass = 0) => Record(new MeshesDraw(m, places, mat, subMesh, pass));

    /// <summary>The arguments are five words: index count, instances, first index, base vertex, first instance.</summary>
    public void DrawMeshIndirect(Mesh m, int subMesh, Material mat, int pass, ComputeBuffer args, int byteOffset = 0, MaterialPropertyBlock? block = null) =>
        Record(new IndirectDraw(m, subMesh, mat, pass, args, byteOffset, Copy(block)));

    /// <summary>
    /// Has no mesh to take a topology or a count from, so the caller gives both; the vertex count
    /// is for one instance.
    /// </summary>
    public void DrawProcedural(Matrix4x4 world, Material mat, int pass, Topology t, int vertices, int instances = 1, MaterialPropertyBlock? block = null) =>
        Record(new ProceduralDraw(world, mat, pass, t, vertices, instances, Copy(block)));

    /// <summary>Draws a part of a renderer where it is when the list runs.</summary>
    public void DrawRenderer(Renderer r, Material mat, int subMesh = 0, int pass = -1) => Record(new RendererDraw(r, mat, subMesh, pass));

    /// <summary>Draws what a camera sees, as far as the filter lets it through, in order. The masked parts of the state take the place of what the shaders say.</summary>
    public void DrawRenderers(CullingResults seen, in DrawingSettings d, in FilteringSettings f, in RenderStateBlock s = default) => Record(new SeenDraw(seen, d, f, s));

    /// <summary>Draws what casts the light's shadows with its pass for them, wherever it stands along the light.</summary>
    public void DrawShadows(in ShadowDrawingSettings s) => Record(new ShadowDraw(s));

    /// <summary>Covers the target with the source, which the material finds as _MainTex.</summary>
    public void Blit(RenderTargetId source, RenderTargetId target, Material? mat = null, int pass = -1) => Record(new BlitDraw(source, target, mat, pass));

    /// <summary>Lets a library of others draw on the same device: a function that takes the number and the data.</summary>
    public void CallLibrary(nint function, int number, nint data) => Record(new LibraryCall(function, number, data));

    /// <summary>
    /// Samples nest like brackets: each begin needs an end later in the same list, or the groups of
    /// the device no longer match.
    /// </summary>
    public void BeginSample(ProfilingSampler s) => Record(new Sample(s, true));
    /// <summary>
    /// The device closes the group opened last, whichever sampler is given here; the sampler only
    /// serves the description.
    /// </summary>
    public void EndSample(ProfilingSampler s) => Record(new Sample(s, false));

    /// <summary>
    /// The native function must be declared with this convention and these two arguments; where
    /// StdCall differs from the platform's default, a mismatch would upset the stack.
    /// </summary>
    [UnmanagedFunctionPointer(CallingConvention.StdCall)]
    delegate void LibraryFunction(int number, nint data);

    readonly record struct LibraryCall(nint Function, int Number, nint Data) : ICommand
    {
        /// <summary>
        /// Only the addresses were recorded, so the library must still be loaded and the data still
        /// be alive when the list runs.
        /// </summary>
        public void Run(CommandList list) => Marshal.GetDelegateForFunctionPointer<LibraryFunction>(Function)(Number, Data);
        public override string ToString() => $"library {Number}";
    }

    readonly record struct MeshDraw(Mesh Mesh, Matrix4x4 World, Material Material, int SubMesh, int Pass, MaterialPropertyBlock? Block) : ICommand
    {
        public void Run(CommandList list) => Drawing.DrawMesh(Mesh, World, Material, SubMesh, Pass, Block);
        public override string ToString() => $"draw {Mesh.Name}[{SubMesh}] with {Describe(Material, Pass)}";
    }

    readonly record struct MeshesDraw(Mesh Mesh, MeshPlaces Places, Material Material, int SubMesh, int Pass) : ICommand
    {
        /// <summary>
        /// Places is read here and not while recording, so places added in between are drawn too.
        /// </summary>
        public void Run(CommandList list) => Drawing.DrawPlaces(Mesh, SubMesh, Material, Pass, Places);
        public override string ToString() => $"draw {Places.Count} x {Mesh.Name}[{SubMesh}] with {Describe(Material, Pass)}";
    }

    readonly record struct IndirectDraw(Mesh Mesh, int SubMesh, Material Material, int Pass, ComputeBuffer Arguments, int Offset, MaterialPropertyBlock? Block) : ICommand
    {
        /// <summary>
        /// The counts come from the buffer, so a kernel dispatched earlier in the list can decide
        /// how much is drawn.
        /// </summary>
        public void Run(CommandList list) => Drawing.DrawMeshIndirect(Mesh, SubMesh, Material, Pass, Arguments, Offset, Block);
        public override string ToString() => $"draw {Mesh.Name}[{SubMesh}] indirect with {Describe(Material, Pass)}";
    }

    readonly record struct ProceduralDraw(Matrix4x4 World, Material Material, int Pass, Topology Topology, int Vertices, int Instances, MaterialPropertyBlock? Block) : ICommand
    {
        public void Run(CommandList list) => Drawing.DrawProcedural(World, Material, Pass, Topology, Vertices, Instances, Block);
        public override string ToString() => $"draw {Vertices} vertices x {Instances} with {Describe(Material, Pass)}";
    }

    readonly record struct RendererDraw(Renderer Renderer, Material Material, int SubMesh, int Pass) : ICommand
    {
        public void Run(CommandList list)
        {
            // The renderer is tested when the list runs, because it may have changed since it was
            // recorded. ProgramTurns is asked about a single pass only: pass 2 is drawn if it lets
            // it, while -1 goes to Drawing without that question.
            if (Renderer && (Pass < 0 || ProgramTurns.Lets(Material, Pass)))
                Drawing.DrawRenderer(Renderer, Material, SubMesh, Pass);
        }

        public override string ToString() => $"draw {Renderer.Name}[{SubMesh}] with {Describe(Material, Pass)}";
    }

    readonly record struct SeenDraw(CullingResults Seen, DrawingSettings Drawing, FilteringSettings Filter, RenderStateBlock State) : ICommand
    {
        public void Run(CommandList list)
        {
            // The full name is needed because the record's own Drawing property hides the class.
            // The state is shared and static, so it must be set before DrawQueue draws.
            VeltEngine.Drawing.StateBlock = State;
            DrawQueue.Draw(Seen, Drawing, Filter);
            // Put back to the default so that the draws of later commands do not inherit the
            // masked state.
            VeltEngine.Drawing.StateBlock = default;
        }

        /// <summary>
        /// Unlike the other descriptions this one spans several lines, since the queue describes
        /// itself below the first.
        /// </summary>
        public override string ToString() => $"draw what is seen:\n{DrawQueue.Describe(Seen, Drawing, Filter)}";
    }

    readonly record struct ShadowDraw(ShadowDrawingSettings Settings) : ICommand
    {
        public void Run(CommandList list) => ShadowCasters.Draw(Settings);
        public override string ToString() => $"draw shadows of light {Settings.Light}";
    }

    readonly record struct BlitDraw(RenderTargetId Source, RenderTargetId Target, Material? Material, int Pass) : ICommand
    {
        public void Run(CommandList list) => Drawing.Blit(Source, Target, Material, Pass);
        /// <summary>
        /// Without a material the description leaves out the pass too, as there is nothing to look
        /// its name up in.
        /// </summary>
        public override string ToString() => $"blit {Source} to {Target}{(Material is null ? "" : $" with {Describe(Material, Pass)}")}";
    }

    readonly record struct Sample(ProfilingSampler Sampler, bool Begins) : ICommand
    {
        public unsafe void Run(CommandList list)
        {
            // Groups exist only for the GL device; elsewhere begin and end both do nothing and so
            // stay balanced.
            if (!GraphicsDevice.HasGl)
                return;
            // The label is pinned while the device reads it, so that the garbage collector cannot
            // move it. Its length is passed along, so the text needs no closing zero.
            if (Begins)
                fixed (byte* label = Sampler.Label)
                    GraphicsDevice.Gl.PushDebugGroup(Silk.NET.OpenGL.DebugSource.DebugSourceApplication, 0, (uint)Sampler.Label.Length, label);
            else
                GraphicsDevice.Gl.PopDebugGroup();
        }

        public override string ToString() => $"{(Begins ? "begin" : "end")} {Sampler.Name}";
    }

    /// <summary>
    /// A negative pass gives the material's name alone. Otherwise the pass name follows, or its
    /// number when it is unnamed or beyond PassCount: with 3 passes, pass 5 of "Stone" gives "Stone
    /// pass 5". The count is compared first so that Passes is not read past its end.
    /// </summary>
    static string Describe(Material material, int pass) =>
        pass < 0 ? material.Name : $"{material.Name} pass {(pass < material.PassCount && material.Shader.Passes[pass].Name is { Length: > 0 } name ? name : pass)}";
}
