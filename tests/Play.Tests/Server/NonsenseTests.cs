/*
 * Sends senseless but well-formed calls to a LocalServer and checks that a bystander can still
 * play. Fill builds a request for any method from its protobuf descriptor, so a method added to
 * the World service is covered without a change here. The fool is replaced whenever the server has
 * thrown him out, while ann stays connected throughout and moves at the end. Step gives the server
 * its turns, with a short sleep after each.
 */
extern alias server;

using Client.Tests;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using server::VexorServer;

namespace Play.Tests.Server;

/// <summary>Whatever a client sends, the others play on.</summary>
public sealed class NonsenseTests
{
    static readonly IList<MethodDescriptor> methods = server::Zservice.WorldServiceReflection.Descriptor.Services.Single(service => service.Name == "World").Methods;

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    public void Nonsense_in_a_call_cuts_off_its_sender_alone(int number)
    {
        using var server = new LocalServer(new());
        using var friend = new Guest(server, "ann");
        friend.Enter();
        Step(server, 5);
        var ann = server.Players.Single();
        Assert.True(ann.IsPresent);
        Guest? fool = null;
        try
        {
            foreach (var method in methods.Where(method => method.Name != "ConnectWorld"))
                // An empty message inside is another thing than none at all.
                for (var depth = 0; depth < 3; depth++)
                {
                    // A former call may have cut bob off. Without a new guest the remaining
                    // methods would be sent into a dead line and prove nothing.
                    if (server.Players.FirstOrDefault(player => player.Name == "bob") is not { IsPresent: true })
                    {
                        fool?.Dispose();
                        fool = new(server, "bob");
                        fool.Enter();
                        Step(server, 3);
                    }
                    fool!.Send(method.Name, Fill(method.InputType, number, depth));
                    Step(server, 1);
                }
            // What was asked for may come about later.
            Step(server, 300);
            Assert.True(ann.IsPresent);
            // Sending alone moves nobody: ann's place is read before the next step and is still
            // the old one.
            friend.MoveTo(ann.Place.X + 1, ann.Place.Y, ann.Place.Z);
            var before = ann.Place;
            Step(server, 5);
            Assert.NotEqual(before, ann.Place);
        }
        finally
        {
            fool?.Dispose();
        }
    }

    /// <summary>Monsters would look for the way there.</summary>
    [Fact]
    public void Nobody_travels_to_a_place_that_is_none()
    {
        using var server = new LocalServer(new());
        using var fool = new Guest(server, "bob");
        fool.Enter();
        Step(server, 5);
        var bob = server.Players.Single();
        Assert.True(bob.IsPresent);
        // The version is compared below, so that a server which just ignored the request would not
        // pass.
        var version = bob.MoveVersion;
        fool.Send("ReqSwitchScene", new server::Zproto.World.Types.ReqSwitchScene
        {
            // The goal is in the scene he is already in, with NaN for X and the other coordinates
            // left at 0.
            Resp = new() { TransferParam = new() { SceneId = bob.Scene.Id, PositionParam = new() { ScenePointInfo = new() { Position = new() { X = float.NaN } } } } },
        });
        Step(server, 5);
        Assert.NotEqual(version, bob.MoveVersion);
        Assert.True(bob.Place.IsFinite);
    }

    static void Step(LocalServer server, int count)
    {
        for (; count > 0; count--)
        {
            server.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Sets each field it has a value for to the number, whatever the field means. Depth limits the
    /// nesting, which must end because message types can contain themselves: at 0 inner messages
    /// stay unset, at 1 they are present but have no messages inside.
    /// </summary>
    static IMessage Fill(MessageDescriptor type, int number, int depth)
    {
        var message = type.Parser.ParseFrom(ByteString.Empty);
        foreach (var field in type.Fields.InDeclarationOrder())
        {
            if (field.IsMap)
                continue;
            // Each value is boxed in the field's exact type, as the accessor needs it. For -1 an
            // unsigned 32-bit field gets 4294967295, and a float gets NaN.
            object? value = field.FieldType switch
            {
                FieldType.Int32 or FieldType.SInt32 or FieldType.SFixed32 => number,
                FieldType.Int64 or FieldType.SInt64 or FieldType.SFixed64 => (long)number,
                FieldType.UInt32 or FieldType.Fixed32 => (uint)number,
                FieldType.UInt64 or FieldType.Fixed64 => (ulong)number,
                FieldType.Float => number < 0 ? float.NaN : number,
                FieldType.Double => number < 0 ? double.NaN : number,
                FieldType.Enum => number,
                FieldType.Message when depth > 0 => Fill(field.MessageType, number, depth - 1),
                _ => null,
            };
            // Strings, bytes, booleans and messages at depth 0 keep their defaults.
            if (value == null)
                continue;
            // A repeated field gets a single element. Enums are converted to their own type first,
            // and Enum.ToObject also takes numbers that have no name there. Of a oneof the last
            // field set remains.
            if (field.IsRepeated)
                ((System.Collections.IList)field.Accessor.GetValue(message)).Add(field.FieldType == FieldType.Enum ? Enum.ToObject(field.EnumType.ClrType, number) : value);
            else
                field.Accessor.SetValue(message, field.FieldType == FieldType.Enum ? Enum.ToObject(field.EnumType.ClrType, number) : value);
        }
        return message;
    }
}
