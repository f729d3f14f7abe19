/*
 * Repeats its child until that succeeds, and then succeeds too.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

public sealed class ClientUntilSuccess : ClientUntilDecorator
{
    protected override TreeStatus Wanted => TreeStatus.Success;
}
