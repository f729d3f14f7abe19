using VexorServer.World;
using Zproto;
using Quaternion = VeltEngine.Quaternion;
using Vector3 = VeltEngine.Vector3;

namespace VexorServer.Paths;

/// <summary>Lets those who run to the same person stop beside each other.</summary>
sealed class StandingRoom
{
    /// <summary>Metres between two of them, and from somebody to the place to which clients run who want to see him.</summary>
    const float Gap = 0.8f, Before = 2;

    /// <summary>Clients stop so far before the end of their way.</summary>
    const float Short = 0.5f;

    /// <summary>Degrees round whom they see; nobody has to speak to his back.</summary>
    static readonly float[] turns = [50, -50, 100, -100];

    readonly Dictionary<Player, (Scene Scene, Vector3 Place)> led = [];

    /// <param name="way">there, with its start</param>
    /// <returns>the end of the way, or the nearest free place beside it</returns>
    public Vector3 Find(Scene scene, Player who, Vector3[] way, Vector3 end)
    {
        var from = way.LastOrDefault(corner => Distance(corner, end) > Before, way[0]);
        var others = scene.Actors.Where(other => other != who && other.IsPresent && other.Type == EEntityType.EntChar).Select(WhereStands).ToList();
        if (!IsFree(end) && scene.Hosts.Values.FirstOrDefault(host => host.Type == EEntityType.EntNpc && Distance(Of(host.Place), end) < Before) is { } person)
        {
            var middle = Of(person.Place);
            end = turns.Select(turn => middle + Quaternion.AngleAxis(turn, Vector3.Up) * (end - middle)).Where(place => CanStep(end, place) && IsFree(place))
                .OrderBy(place => Distance(place, from)).FirstOrDefault(end);
        }
        led[who] = (scene, Stop(end));
        return end;

        Vector3 Stop(Vector3 place) => place + (from - place).Normalized * Short;
        bool IsFree(Vector3 place) => others.TrueForAll(other => Distance(other, Stop(place)) >= Gap);
        bool CanStep(Vector3 here, Vector3 there) => scene.Ground!.Straight(new(here.X, here.Y, here.Z, 0), new(there.X, there.Y, there.Z, 0)) != null;
    }

    /// <summary>Who is on his way counts where it ends.</summary>
    Vector3 WhereStands(Actor other) =>
        other is Player player && other.MoveType != EMoveType.MoveIdle && led.TryGetValue(player, out var end) && end.Scene == player.Scene ? end.Place : Of(other.Place);

    static Vector3 Of(in Place place) => new(place.X, place.Y, place.Z);

    static float Distance(Vector3 a, Vector3 b) => MathF.Sqrt((a.X - b.X) * (a.X - b.X) + (a.Z - b.Z) * (a.Z - b.Z));
}
