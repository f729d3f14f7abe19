/*
 * Keeps the given camera for sorting; Flags starts at zero.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct SortingSettings(Camera c) { public Camera Camera = c; public SortFlags Flags; }
