/*
 * Holds stencil settings as one value; its default is disabled, with zero masks and Keep for each
 * outcome.
 */
namespace VeltEngine;

public record struct StencilState(bool Enabled, byte ReadMask, byte WriteMask, CompareFunction Compare, StencilOp Pass, StencilOp Fail, StencilOp DepthFail);
