/*
 * Keeps a player's maps per controller, so reading or adding one needs the controller too.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class PlayerMaps { public IReadOnlyList<ControllerMap> Of(Controller c) => throw null!; public void Add(Controller c, ControllerMap m) => throw null!; }
