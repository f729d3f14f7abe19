namespace Orvex.ZGame;

// Some want to know when certain entities are all in the zone, or any of them.
partial class ZoneLogicTrigger
{
    static ulong lastRequest;

    readonly List<FireEventRequest> fireEventRequests_ = [];

    /// <summary>The scripts hear of it once, maybe at once.</summary>
    public ulong RegisterFireEventRequest(EEventCheck eventCheck, int eventId, IEnumerable<long> entityIds)
    {
        var request = new FireEventRequest(++lastRequest, eventCheck, [.. entityIds], eventId);
        fireEventRequests_.Add(request);
        onEntityOrRequestModify();
        return request.RequestId;
    }

    public void UnregisterFireEventRequest(ulong requestId) => fireEventRequests_.RemoveAll(request => request.RequestId == requestId);

    void onEntityEnter(long uuid)
    {
        entitiesIdInZone_.Add(uuid);
        onEntityOrRequestModify();
    }

    void onEntityLeave(long uuid) => entitiesIdInZone_.Remove(uuid);

    void onEntityOrRequestModify()
    {
        if (fireEventRequests_.Count == 0)
            return;
        // Who hears of it may ask for more.
        var met = fireEventRequests_.FindAll(IsMet);
        fireEventRequests_.RemoveAll(met.Contains);
        foreach (var request in met)
            CallLuaBridge.SendEvent("ZONE_REQUEST_CONDITION_MEET", request.EventId);
    }

    bool IsMet(FireEventRequest request) =>
        request.EventCheck == EEventCheck.Any ? Array.Exists(request.EntityIds, entitiesIdInZone_.Contains) : Array.TrueForAll(request.EntityIds, entitiesIdInZone_.Contains);

    sealed record FireEventRequest(ulong RequestId, EEventCheck EventCheck, long[] EntityIds, int EventId);
}
