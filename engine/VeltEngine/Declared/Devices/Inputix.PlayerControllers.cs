/*
 * Lists the controllers a player owns as a read-only view; changes go through Add and Remove.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class PlayerControllers { public IReadOnlyList<Controller> All => throw null!; public void Add(Controller c) => throw null!; public void Remove(Controller c) => throw null!; }
