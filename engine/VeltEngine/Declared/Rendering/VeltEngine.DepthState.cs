/*
 * Pairs depth writing with a comparison; equality is by value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public record struct DepthState(bool Write, CompareFunction Compare);
