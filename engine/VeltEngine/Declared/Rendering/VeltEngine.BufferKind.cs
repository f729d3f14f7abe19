/*
 * Numbers kinds by position from zero, so inserting one shifts later values.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum BufferKind { Structured, Append, Constant, IndirectArgs }
