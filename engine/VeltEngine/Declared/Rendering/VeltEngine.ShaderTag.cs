/*
 * Names a shader pass tag; two tags are equal when their names are.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public readonly record struct ShaderTag(string Name) { public static readonly ShaderTag Unlit, Forward, ForwardOnly, LegacyForward; }
