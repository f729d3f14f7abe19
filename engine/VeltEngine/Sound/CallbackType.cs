/*
 * Gives each kind its own bit, so that one mask can combine them.
 */
namespace Sonvex;

[Flags]
public enum CallbackType : uint { EndOfEvent = 1, PositionQuery = 0x100000 }
