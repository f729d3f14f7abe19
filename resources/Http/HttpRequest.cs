using System.Text;

namespace Orvex.ZGame;

/// <summary>What to ask of a web server. In the queue it belongs to the queue, which recycles it.</summary>
public sealed class HttpRequest : IObjPooled
{
    public string Url { get; set; } = "";

    /// <summary>Two requests of one key do not wait at the same time.</summary>
    public string RequestKey { get; internal set; } = "";

    public ZDictionary<string, string> Headers { get; private set; } = null!;
    public List<FormSection> FormData { get; } = new(8);

    /// <summary>The folder that takes a downloaded file: one below the program's own.</summary>
    public string UploadFilePath { get; set; } = "";
    public string FileName { get; set; } = "";
    public bool UseHttpContinue { get; set; }
    public bool IsPost { get; set; }
    public uint CancelToken { get; set; }
    public EHttpRequestState State { get; set; }
    public EHttpGetDataType DataType { get; set; }

    public Action<HttpResponse>? ResultAction { get; set; }
    public Action<Exception>? OnException { get; set; }

    /// <summary>Takes the address of a request that was refused, dropped, cancelled or failed.</summary>
    public Action<string>? OnCustomAction { get; set; }

    public static HttpRequest Rent() => ZObjectPool<HttpRequest>.Shared.Rent();

    public void AddHeader(string name, string value) => Headers.Add(name, value);

    public void AddField(string name, string value) => FormData.Add(new(name, Encoding.UTF8.GetBytes(value)));

    public void Recycle() => ZObjectPool<HttpRequest>.Shared.Recycle(this);

    public void OnRent() => Headers = ZDictionary<string, string>.Rent(8);

    public void OnRecycle()
    {
        var headers = Headers;
        ZDictionary<string, string>.Return(ref headers!);
        Headers = null!;
        FormData.Clear();
        (UploadFilePath, FileName, UseHttpContinue) = ("", "", false);
        (ResultAction, OnException, OnCustomAction) = (null, null, null);
        (State, DataType) = (EHttpRequestState.Created, EHttpGetDataType.EDefault);
    }
}
