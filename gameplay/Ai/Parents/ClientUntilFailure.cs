/*
 * Repeats its child until that fails, and then succeeds itself.
 */
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

public sealed class ClientUntilFailure : ClientUntilDecorator
{
    protected override TreeStatus Wanted => TreeStatus.Failure;
}
