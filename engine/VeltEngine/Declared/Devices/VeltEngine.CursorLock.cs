/*
 * Lists cursor lock modes; None is zero, so Cursor.LockState starts there.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public enum CursorLock { None = 0, Locked = 1, Confined = 2 }
