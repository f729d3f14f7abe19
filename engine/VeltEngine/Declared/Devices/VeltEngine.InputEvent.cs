/*
 * Packs different kinds of input into one immutable shape, with Kind telling them apart and Text
 * optional.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public readonly record struct InputEvent(InputKind Kind, int Device, int Code, float X, float Y, string? Text = null);
