using Zproto;

namespace Orvex.ZGame;

/// <summary>The synchronized data of the local player. It belongs to the connection.</summary>
public struct CharDataComponent
{
    public CharSerialize? Data;
}
