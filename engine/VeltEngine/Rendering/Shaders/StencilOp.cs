/*
 * Names the eight things that can happen to a stored stencil value.
 */
namespace VeltEngine;

public enum StencilOp { Keep, Zero, Replace, Increment, Decrement, IncrementWrap, DecrementWrap, Invert }
