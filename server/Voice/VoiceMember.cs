/*
 * Holds what a voice room knows of one player: address, microphone and when he last reported.
 */
using System.Net;
using VexorServer.World;

namespace VexorServer.Voice;

sealed class VoiceMember(Player player)
{
    public Player Player => player;
    public IPEndPoint Address { get; set; } = new(IPAddress.None, 0);
    public bool HasMicrophone { get; set; }
    public long HeardAt { get; set; }
}
