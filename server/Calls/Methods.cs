/*
 * Frames notifications for clients under the service and method ids that the schema carries as
 * options, found by the message's descriptor or, where there is no message, by name.
 */
using Google.Protobuf;
using Google.Protobuf.Reflection;
using VexorServer.Net;
using Zlife;
using Zschema;
using Zservice;

namespace VexorServer.Calls;

/// <summary>The notifications to clients, each known by its message.</summary>
static class Methods
{
    /// <summary>
    /// Input types are the keys, so two methods sharing one would make ToDictionary throw; Nothing
    /// is left out because it cannot tell methods apart.
    /// </summary>
    static readonly Dictionary<MessageDescriptor, (ulong Service, uint Method)> ids =
        WorldNotifyServiceReflection.Descriptor.Services.Concat(PlayerLifeReflection.Descriptor.Services.Where(s => s.Name.EndsWith("Ntf"))).SelectMany(s => s.Methods)
            .Where(m => m.InputType != Nothing.Descriptor).ToDictionary(m => m.InputType, IdOf);

    /// <summary>
    /// A message whose type is no key of the table throws KeyNotFoundException.
    /// </summary>
    public static byte[] Write(IMessage notification) => Write(ids[notification.Descriptor], notification.ToByteArray());

    /// <summary>A notification without a message.</summary>
    public static byte[] Write(string service, string method) =>
        Write(IdOf(WorldNotifyServiceReflection.Descriptor.Services.Single(s => s.Name == service).FindMethodByName(method)), []);

    public static (ulong Service, uint Method) IdOf(MethodDescriptor method) =>
        (method.Service.GetOptions().GetExtension(OptionsExtensions.Uuid), method.GetOptions().GetExtension(OptionsExtensions.Id));

    static byte[] Write((ulong Service, uint Method) id, byte[] body) => Frame.Notify(id.Service, id.Method, body);
}
