/*
 * Binds three calls by their schema names to methods of the caller's Player, whose results make
 * the replies.
 */
using Zlife;

namespace VexorServer.Calls;

/// <summary>What players do besides fighting, as scripts tell.</summary>
static class LifeCalls
{
    /// <summary>
    /// Handlers may rely on Player being set: On defaults to signedIn, so anyone else gets
    /// StubClosed first.
    /// </summary>
    public static void Register(Services services)
    {
        services.On<ConsumeRequest>("PlayerLife", "Consume", (link, call) => link.Player!.Consume(call.Item));
        services.On<Zphotos.TookRequest>("Photos", "Took", (link, _) =>
        {
            link.Player!.TakePhoto();
            return new Zphotos.TookReply();
        });
        services.On<SayRequest>("PlayerLife", "Say", (link, call) => new SayReply { Result = link.Player!.Say(call.Text, call.Record) });
    }
}
