/*
 * Serves both the player's own room events and other members'.
 */
namespace Halvor.Plugins;

public readonly record struct RoomEventArgs(bool IsSucc, string? RoomName, int MemberID);
