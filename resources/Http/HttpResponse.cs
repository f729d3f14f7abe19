namespace Orvex.ZGame;

/// <summary>An answer, or why there is none. Whoever receives it recycles it.</summary>
public sealed class HttpResponse : IObjPooled
{
    public bool HasError { get; set; }

    /// <summary>The answer's text, the path of the file that holds it, or the error.</summary>
    public string Value { get; set; } = "";
    public byte[]? Data { get; set; }

    /// <summary>The address that was asked, for requests of the queue.</summary>
    public string Url { get; set; } = "";

    internal static HttpResponse Rent() => ZObjectPool<HttpResponse>.Shared.Rent();

    internal static HttpResponse Error(string? text)
    {
        var response = Rent();
        (response.HasError, response.Value) = (true, text ?? "");
        return response;
    }

    public void Recycle() => ZObjectPool<HttpResponse>.Shared.Recycle(this);

    public void OnRent() { }

    public void OnRecycle() => (HasError, Value, Data, Url) = (false, "", null, "");
}
