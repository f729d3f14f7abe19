using Google.Protobuf;
using Google.Protobuf.Reflection;
using Zschema;
using Zservice;

namespace VexorServer.Calls;

/// <summary>The notifications to clients, each known by its message.</summary>
static class Methods
{
    static readonly Dictionary<MessageDescriptor, (ulong Service, uint Method)> ids =
        WorldNotifyServiceReflection.Descriptor.Services.SelectMany(s => s.Methods)
            .Where(m => m.InputType != Nothing.Descriptor).ToDictionary(m => m.InputType, IdOf);

    public static (ulong Service, uint Method) IdOf(IMessage notification) => ids[notification.Descriptor];

    /// <summary>Of a notification without a message.</summary>
    public static (ulong Service, uint Method) IdOf(string service, string method) =>
        IdOf(WorldNotifyServiceReflection.Descriptor.Services.Single(s => s.Name == service).FindMethodByName(method));

    public static (ulong Service, uint Method) IdOf(MethodDescriptor method) =>
        (method.Service.GetOptions().GetExtension(OptionsExtensions.Uuid), method.GetOptions().GetExtension(OptionsExtensions.Id));
}
