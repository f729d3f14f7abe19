/*
 * Gives axis and button elements a common base, so lookups can return either.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public abstract class Element { public int Id => throw null!; }
