/*
 * Remembers the fixed state last sent to GL and sends only the groups that differ, which keeps
 * runs of similar draws cheap. Apply compares, sends and remembers; AllowWrites changes masks
 * behind its back and therefore makes it forget. Code that changes this state in GL directly must
 * do the same, or Apply will skip what it wrongly takes for set.
 */
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>All fixed state of one draw.</summary>
internal record struct PipelineState(DepthState Depth, StencilState Stencil, int StencilRef, BlendState Blend, RasterState Raster, byte ColorMask);

/// <summary>Sends state to GL where it differs from what is set.</summary>
internal static class GlState
{
    static PipelineState current;
    /// <summary>
    /// While known is false, current says nothing about GL, and Apply sends each group.
    /// </summary>
    static bool known, facesFlipped;

    public static void Apply(in PipelineState next, bool flipFaces)
    {
        var gl = GraphicsDevice.Gl;
        if (known && next == current && flipFaces == facesFlipped)
            return;
        if (!known || next.Depth != current.Depth)
        {
            // GL writes no depth while the test is off, so a draw that writes without comparing
            // still needs it on.
            Switch(EnableCap.DepthTest, next.Depth.Write || next.Depth.Compare != CompareFunction.Always);
            gl.DepthMask(next.Depth.Write);
            gl.DepthFunc((DepthFunction)Function(next.Depth.Compare));
        }
        // GL takes the reference value in the same call as comparison and read mask, so a change
        // of it alone sends the group again.
        if (!known || next.Stencil != current.Stencil || next.StencilRef != current.StencilRef)
        {
            Switch(EnableCap.StencilTest, next.Stencil.Enabled);
            gl.StencilFunc((StencilFunction)Function(next.Stencil.Compare), next.StencilRef, next.Stencil.ReadMask);
            gl.StencilMask(next.Stencil.WriteMask);
            gl.StencilOp(Operation(next.Stencil.Fail), Operation(next.Stencil.DepthFail), Operation(next.Stencil.Pass));
        }
        if (!known || next.Blend != current.Blend)
        {
            Switch(EnableCap.Blend, next.Blend.Enabled);
            gl.BlendFuncSeparate((BlendingFactor)Factor(next.Blend.Source), (BlendingFactor)Factor(next.Blend.Target),
                (BlendingFactor)Factor(next.Blend.SourceAlpha), (BlendingFactor)Factor(next.Blend.TargetAlpha));
        }
        if (!known || next.Raster != current.Raster)
        {
            Switch(EnableCap.CullFace, next.Raster.Cull != CullMode.Off);
            gl.CullFace(next.Raster.Cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
            Switch(EnableCap.PolygonOffsetFill, next.Raster.DepthBias != 0 || next.Raster.SlopeBias != 0);
            // GL wants the slope factor first and the constant bias second.
            gl.PolygonOffset(next.Raster.SlopeBias, next.Raster.DepthBias);
        }
        // Clockwise triangles are the front here, the opposite of GL's default.
        if (!known || flipFaces != facesFlipped)
            gl.FrontFace(flipFaces ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        // Bits 1, 2, 4 and 8 stand for red, green, blue and alpha: 7 writes colour but leaves
        // alpha alone.
        if (!known || next.ColorMask != current.ColorMask)
            gl.ColorMask((next.ColorMask & 1) != 0, (next.ColorMask & 2) != 0, (next.ColorMask & 4) != 0, (next.ColorMask & 8) != 0);
        (current, facesFlipped, known) = (next, flipFaces, true);
    }

    /// <summary>Clears obey the write masks of the last draw; this opens them.</summary>
    public static void AllowWrites()
    {
        var gl = GraphicsDevice.Gl;
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.StencilMask(0xff);
        // The masks no longer match current, so the next Apply has to send everything, even for a
        // state equal to the last.
        known = false;
    }

    static void Switch(EnableCap what, bool on)
    {
        if (on)
            GraphicsDevice.Gl.Enable(what);
        else
            GraphicsDevice.Gl.Disable(what);
    }

    // GL numbers its comparisons in the same order.
    static GLEnum Function(CompareFunction f) => f == 0 ? GLEnum.Always : GLEnum.Never + (int)(f - CompareFunction.Never);

    /// <summary>
    /// Values not listed keep what the stencil holds.
    /// </summary>
    static GLEnum Operation(StencilOp o) => o switch
    {
        StencilOp.Zero => GLEnum.Zero,
        StencilOp.Replace => GLEnum.Replace,
        StencilOp.Increment => GLEnum.Incr,
        StencilOp.Decrement => GLEnum.Decr,
        StencilOp.IncrementWrap => GLEnum.IncrWrap,
        StencilOp.DecrementWrap => GLEnum.DecrWrap,
        StencilOp.Invert => GLEnum.Invert,
        _ => GLEnum.Keep,
    };

    /// <summary>
    /// Values not listed end up as one minus the target's alpha.
    /// </summary>
    static GLEnum Factor(BlendFactor f) => f switch
    {
        BlendFactor.Zero => GLEnum.Zero,
        BlendFactor.One => GLEnum.One,
        BlendFactor.SourceColor => GLEnum.SrcColor,
        BlendFactor.OneMinusSourceColor => GLEnum.OneMinusSrcColor,
        BlendFactor.TargetColor => GLEnum.DstColor,
        BlendFactor.OneMinusTargetColor => GLEnum.OneMinusDstColor,
        BlendFactor.SourceAlpha => GLEnum.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => GLEnum.OneMinusSrcAlpha,
        BlendFactor.TargetAlpha => GLEnum.DstAlpha,
        _ => GLEnum.OneMinusDstAlpha,
    };
}
