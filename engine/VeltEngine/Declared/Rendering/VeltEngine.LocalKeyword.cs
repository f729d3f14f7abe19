/*
 * Keyword handle that ComputeShader.Keyword returns and SetKeyword takes.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public readonly struct LocalKeyword { public string Name => throw null!; }
