/*
 * Holds a player's id, name, level and distance, without logic.
 */
namespace Orvex;

partial class LuaAsyncBridge
{
    public sealed class NearbyPlayerInfo
    {
        public long CharId;
        public string Name = "";
        public int Level;
        public float Distance;
    }
}
