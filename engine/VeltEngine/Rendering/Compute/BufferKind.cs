/*
 * Tells ComputeBuffer whether to add a counter (Append) or round its size up (Constant).
 */
namespace VeltEngine;

public enum BufferKind { Structured, Append, Constant, IndirectArgs }
