/*
 * Records calls that change where and how things are drawn: targets, clears, viewport, matrices,
 * culling and depth bias. A public method only packs its arguments into a command struct and hands
 * it to Record; RenderTargets and Drawing are not touched until the list runs and calls that
 * struct's Run. The commands act on shared drawing state in the order of recording, so a clear has
 * to follow the binding it is meant for. The ToString of a command gives the text that Dump
 * prints.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

public sealed partial class CommandList
{
    /// <summary>Makes a texture that goes by a property id, as target and as global value, until it is released.</summary>
    public void GetTemporary(int id, RenderTextureDescriptor d, FilterMode f = FilterMode.Bilinear) => Record(new TakeTemporary(id, d, f));
    public void ReleaseTemporary(int id) => Record(new DropTemporary(id));

    /// <summary>What <see cref="LoadAction.Clear"/> would clear, and what needs no storing, is up to the device; only clears are carried out.</summary>
    public void SetRenderTarget(RenderTargetId color, LoadAction cl, StoreAction cs, RenderTargetId depth, LoadAction dl, StoreAction ds)
    {
        // Binding comes first because ClearTarget names no target and acts on whatever is bound
        // when it runs.
        SetRenderTarget(color, depth);
        // With cl Clear and dl anything else this is ClearFlag.Color alone; when neither is Clear
        // it is 0 and no clear is recorded. The clear uses the default colour, depth 1 and stencil
        // 0.
        var clears = (cl == LoadAction.Clear ? ClearFlag.Color : 0) | (dl == LoadAction.Clear ? RenderTargets.DepthAndStencil : 0);
        if (clears != 0)
            Clear(clears, default);
    }

    public void SetRenderTarget(RenderTargetId color, RenderTargetId depth) => Record(new BindTarget(color, depth));
    public void SetRenderTarget(RenderTargetId target) => Record(new BindTarget(target, target));
    public void SetRenderTargets(ReadOnlySpan<RenderTargetId> colors, RenderTargetId depth) => Record(new BindTargets(colors, depth));
    public void GenerateMips(RenderTargetId t) => Record(new MakeMips(t));

    /// <summary>Clears inside the viewport.</summary>
    public void Clear(ClearFlag what, Color color, float depth = 1, int stencil = 0) => Record(new ClearTarget(what, color, depth, stencil));
    /// <summary>
    /// The casts cut fractions off toward zero: X 10.7 and Width 99.9 become 10 and 99.
    /// </summary>
    public void SetViewport(Rect pixels) => Record(new LimitViewport(new RectInt((int)pixels.X, (int)pixels.Y, (int)pixels.Width, (int)pixels.Height)));
    public void SetViewProjection(Matrix4x4 view, Matrix4x4 projection) => Record(new SetMatrices(view, projection));
    public void SetInvertCulling(bool on) => Record(new FlipCulling(on));
    public void SetDepthBias(float bias, float slopeBias) => Record(new BiasDepth(bias, slopeBias));

    readonly record struct TakeTemporary(int Id, RenderTextureDescriptor Descriptor, FilterMode Filter) : ICommand
    {
        public void Run(CommandList list) => RenderTargets.GetTemporary(Id, Descriptor, Filter);
        public override string ToString() => $"temporary {PropertyNames.Of(Id)} {Descriptor.Width}x{Descriptor.Height} {Descriptor.Format} depth {Descriptor.DepthBits}";
    }

    readonly record struct DropTemporary(int Id) : ICommand
    {
        public void Run(CommandList list) => RenderTargets.ReleaseTemporary(Id);
        public override string ToString() => $"release {PropertyNames.Of(Id)}";
    }

    readonly record struct BindTarget(RenderTargetId Color, RenderTargetId Depth) : ICommand
    {
        public void Run(CommandList list) => RenderTargets.Bind([Color], Depth);
        public override string ToString() => $"target {Color}, depth {Depth}";
    }

    /// <summary>
    /// Holds the colours inside the struct, since a command outlives the call and cannot keep the
    /// caller's span. No array is allocated for a recording.
    /// </summary>
    readonly struct BindTargets : ICommand
    {
        readonly Targets colors;
        /// <summary>
        /// How many entries of colors were given; the rest stay default and are sliced off before
        /// use.
        /// </summary>
        readonly int count;
        readonly RenderTargetId depth;

        public BindTargets(ReadOnlySpan<RenderTargetId> colors, RenderTargetId depth)
        {
            // CopyTo throws when there are more than Framebuffers.MaxColors colours, so too many
            // targets fail while recording and not while running.
            colors.CopyTo(this.colors);
            (count, this.depth) = (colors.Length, depth);
        }

        public void Run(CommandList list) => RenderTargets.Bind(((ReadOnlySpan<RenderTargetId>)colors)[..count], depth);
        public override string ToString() => $"target {string.Join(" ", ((ReadOnlySpan<RenderTargetId>)colors)[..count].ToArray())}, depth {depth}";

        /// <summary>
        /// The runtime repeats the single field MaxColors times, which lets the struct be read as a
        /// span of that length.
        /// </summary>
        [InlineArray(Framebuffers.MaxColors)]
        struct Targets
        {
            RenderTargetId first;
        }
    }

    readonly record struct MakeMips(RenderTargetId Target) : ICommand
    {
        /// <summary>
        /// The id is resolved when the command runs. If that gives no RenderTexture, the cast
        /// yields null and nothing is done.
        /// </summary>
        public void Run(CommandList list) => (RenderTargets.TextureOf(Target) as RenderTexture)?.GenerateMips();
        public override string ToString() => $"mips {Target}";
    }

    readonly record struct ClearTarget(ClearFlag What, Color Color, float Depth, int Stencil) : ICommand
    {
        public void Run(CommandList list) => RenderTargets.Clear(What, Color, Depth, Stencil);
        public override string ToString() => $"clear {What} {Text(Color)}";
    }

    readonly record struct LimitViewport(RectInt Pixels) : ICommand
    {
        public void Run(CommandList list) => RenderTargets.SetViewport(Pixels);
        public override string ToString() => $"viewport {Pixels.X} {Pixels.Y} {Pixels.Width} {Pixels.Height}";
    }

    readonly record struct SetMatrices(Matrix4x4 View, Matrix4x4 Projection) : ICommand
    {
        public void Run(CommandList list) => Drawing.SetViewProjection(View, Projection);
        /// <summary>
        /// The matrices are left out, so two dumps can match although their cameras differ.
        /// </summary>
        public override string ToString() => "camera";
    }

    readonly record struct FlipCulling(bool On) : ICommand
    {
        /// <summary>
        /// The value stays set after the list has run, so later drawing is affected until another
        /// command or caller changes it.
        /// </summary>
        public void Run(CommandList list) => Drawing.InvertCulling = On;
        public override string ToString() => $"invert culling {On}";
    }

    readonly record struct BiasDepth(float Bias, float Slope) : ICommand
    {
        public void Run(CommandList list) => (Drawing.DepthBias, Drawing.SlopeBias) = (Bias, Slope);
        public override string ToString() => FormattableString.Invariant($"depth bias {Bias} {Slope}");
    }

    /// <summary>
    /// Writes up to three decimals, with a point whatever the culture: 0.12345 becomes 0.123 and 1
    /// stays 1.
    /// </summary>
    static string Text(Vector4 v) => FormattableString.Invariant($"{v.X:0.###} {v.Y:0.###} {v.Z:0.###} {v.W:0.###}");
}
