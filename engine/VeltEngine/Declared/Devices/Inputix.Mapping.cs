/*
 * Finds the default map for a device, category and layout, or returns null.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class Mapping { public ControllerMap? GetDefaultMap(ControllerIdentifier id, int category, int layout) => throw null!; }
