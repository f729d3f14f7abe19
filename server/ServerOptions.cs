using System.Globalization;
using VexorServer.Keeping;

namespace VexorServer;

public sealed record ServerOptions
{
    /// <summary>0 for any port that is free.</summary>
    public int GatewayPort { get; init; }

    public int WorldPort { get; init; }

    /// <summary>Of the publisher's pages.</summary>
    public int PublisherPort { get; init; }

    /// <summary>What carries the World channel: "tcp", "udp" or "auto".</summary>
    public string WorldTransport { get; init; } = "tcp";

    /// <summary>With which World frames are compressed; the clients need the same.</summary>
    public byte[]? Dictionary { get; init; }

    /// <summary>What characters gain in every second that their players are here.</summary>
    public int Experience { get; init; }

    /// <summary>The world's time, and how fast everything moves in it.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Of the world's day, when a new world begins; null for the hour that it is.</summary>
    public float? FirstHour { get; init; }

    /// <summary>Decides how hard blows are, which fish bite and what grows.</summary>
    public Random Chance { get; init; } = Random.Shared;

    /// <summary>In every scene, besides those who play.</summary>
    public int Visitors { get; init; }

    /// <summary>The file of the key that passwords are sent with; null for one that goes with the server.</summary>
    public string? PasswordKey { get; init; }

    /// <summary>The folder with what an update changes; null when there is none.</summary>
    public string? Updates { get; init; }

    /// <summary>The file of the key that signs updates.</summary>
    public string? UpdateKey { get; init; }

    /// <summary>The only files that the server writes.</summary>
    public KeptFiles Kept { get; init; } = new(null);

    /// <summary>Whether players get whatever they ask for, for trials.</summary>
    public bool Gives { get; init; }

    /// <summary>What players have to confirm before the game starts.</summary>
    public string? Alert { get; init; }

    public static ServerOptions Parse(string[] args)
    {
        string? Value(string name)
        {
            var at = Array.IndexOf(args, name);
            return at < 0 ? null : at + 1 < args.Length ? args[at + 1] : throw new ArgumentException($"{name} has no value.");
        }

        string[] known =
        [
            "--gateway", "--world", "--publisher", "--transport", "--dictionary", "--experience", "--players", "--alert",
            "--keep", "--password-key", "--updates", "--update-key", "--first-hour",
        ];
        for (var i = 0; i < args.Length; i += 2)
            if (!known.Contains(args[i]))
                throw new ArgumentException($"Unknown option {args[i]}. There are {string.Join(", ", known)}.");
        var transport = Value("--transport") ?? "tcp";
        if (transport is not ("tcp" or "udp" or "auto"))
            throw new ArgumentException($"The transport {transport} is none of tcp, udp and auto.");
        return new()
        {
            GatewayPort = int.Parse(Value("--gateway") ?? "20100"),
            WorldPort = int.Parse(Value("--world") ?? "20101"),
            PublisherPort = int.Parse(Value("--publisher") ?? "20102"),
            WorldTransport = transport,
            Experience = int.Parse(Value("--experience") ?? "0"),
            Visitors = int.Parse(Value("--players") ?? "0"),
            Kept = new(Value("--keep")),
            Alert = Value("--alert"),
            PasswordKey = Value("--password-key"),
            FirstHour = Value("--first-hour") is { } hour ? float.Parse(hour, CultureInfo.InvariantCulture) : null,
            Updates = Value("--updates"),
            UpdateKey = Value("--update-key"),
            Dictionary = Value("--dictionary") is { } path ? File.ReadAllBytes(path) : null,
        };
    }
}
