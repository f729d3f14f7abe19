namespace VexorServer.Publisher.Accounts;

/// <summary>Those that were heard lately. Somebody may have listened, and say them again.</summary>
sealed class HeardRequests(TimeProvider clock)
{
    readonly Queue<(DateTimeOffset At, string Signature)> order = new();
    readonly HashSet<string> signatures = [];

    public bool IsNew(string signature)
    {
        var now = clock.GetUtcNow();
        // Its time may have been ahead.
        while (order.TryPeek(out var oldest) && now - oldest.At > 2 * SignedRequest.GoodFor)
            signatures.Remove(order.Dequeue().Signature);
        if (!signatures.Add(signature))
            return false;
        order.Enqueue((now, signature));
        return true;
    }
}
