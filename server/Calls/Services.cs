using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using VexorServer.Net;
using Zservice;

namespace VexorServer.Calls;

/// <summary>What a channel answers, by the ids of the schema.</summary>
sealed class Services
{
    /// <summary>Nobody can fill the console with calls that there are not.</summary>
    const int MostTold = 200;

    /// <summary>All that the schema and the scripts' messages describe.</summary>
    static readonly Dictionary<string, ServiceDescriptor> known = typeof(Services).Assembly.GetTypes()
        .Select(type => type.GetProperty("Descriptor", BindingFlags.Public | BindingFlags.Static)).Where(property => property?.PropertyType == typeof(FileDescriptor))
        .SelectMany(property => ((FileDescriptor)property!.GetValue(null)!).Services).ToDictionary(service => service.Name);

    readonly Dictionary<(ulong, uint), Handler> handlers = [];
    readonly HashSet<(ulong, uint)> unanswered = [];

    /// <summary>Notifications have no reply.</summary>
    /// <param name="signedIn">Whether only a client that has signed in may call it.</param>
    public void On<TRequest>(string service, string method, Func<Link, TRequest, IMessage?> handle, bool signedIn = true) where TRequest : IMessage
    {
        var descriptor = known[service].FindMethodByName(method);
        handlers.Add(Methods.IdOf(descriptor), new(descriptor.InputType.Parser.WithDiscardUnknownFields(true), (link, request) => handle(link, (TRequest)request), signedIn));
    }

    /// <summary>The frame for the caller; null when it expects none.</summary>
    public byte[]? Answer(Link link, Frame call)
    {
        var (error, body) = Call(link, call);
        return call.CallId == 0 ? null : Frame.Return(call.CallId, (uint)error, body);
    }

    (CallError Error, byte[] Body) Call(Link link, Frame call)
    {
        if (!handlers.TryGetValue((call.Service, call.Method), out var handler))
        {
            if (call.CallId != 0 && unanswered.Count < MostTold && unanswered.Add((call.Service, call.Method)))
                Console.Error.WriteLine($"Nobody answers the call {NameOf(call.Service, call.Method)}.");
            return (CallError.MethodNotFound, []);
        }
        if (handler.SignedIn && link.Player == null)
            return (CallError.StubClosed, []);
        return (CallError.None, Wrap(handler.Handle(link, handler.Parser.ParseFrom(call.Body))));
    }

    static string NameOf(ulong service, uint method) =>
        known.Values.SelectMany(one => one.Methods).FirstOrDefault(one => Methods.IdOf(one) == (service, method))?.FullName ?? $"{method} of service {service}";

    /// <summary>A message travels in field 1 of the return; a result code has the form already.</summary>
    static byte[] Wrap(IMessage? reply)
    {
        if (reply is null or ResultCode)
            return reply?.ToByteArray() ?? [];
        using var body = new MemoryStream();
        using (var output = new CodedOutputStream(body, leaveOpen: true))
        {
            output.WriteTag(1, WireFormat.WireType.LengthDelimited);
            output.WriteMessage(reply);
        }
        return body.ToArray();
    }

    sealed record Handler(MessageParser Parser, Func<Link, IMessage, IMessage?> Handle, bool SignedIn);
}
