using System.Net.Http.Headers;
using System.Text;

namespace VeltEngine;

/// <summary>One HTTP exchange. Its results are there when the task of <see cref="Send"/> has ended, on the main thread.</summary>
public sealed partial class WebRequest : IDisposable
{
    readonly Func<HttpRequestMessage> create;
    readonly List<(string Name, string Value)> headers = [];
    readonly CancellationTokenSource abort = new();
    HttpResponseHeaders? answerHeaders;
    HttpContentHeaders? contentHeaders;
    bool sent;

    WebRequest(Func<HttpRequestMessage> create) => this.create = create;

    /// <summary>Seconds for the whole exchange; 0 is no limit.</summary>
    public int Timeout { get; set; }
    public bool ExpectContinue { get; set; }

    /// <summary>Whoever is named by a redirect gets all headers, also those that prove who asks. Without following, one is a failure.</summary>
    public bool FollowRedirects { get; set; } = true;

    /// <summary>A longer answer fails, and is not read to its end. Without a limit, files may be of any length.</summary>
    public int MaxBytes { get; set; } = int.MaxValue;

    /// <summary>The file that takes a successful answer, in place of <see cref="Data"/>. None is left after a failure.</summary>
    public string? SaveTo { get; set; }

    public WebResult Result { get; private set; }

    /// <summary>0 without an answer.</summary>
    public long ResponseCode { get; private set; }

    /// <summary>Null after a success.</summary>
    public string? Error { get; private set; }
    public byte[] Data { get; private set; } = [];
    public string Text => FindEncoding().GetString(Data);

    public static WebRequest Get(string url) => new(() => new(HttpMethod.Get, Address(url)));

    public static WebRequest Post(string url, byte[] body, string contentType) => WithBody(HttpMethod.Post, url, body, contentType);

    public static WebRequest Put(string url, byte[] body, string contentType) => WithBody(HttpMethod.Put, url, body, contentType);

    static WebRequest WithBody(HttpMethod method, string url, byte[] body, string contentType) => new(() => new(method, Address(url))
    {
        Content = new ByteArrayContent(body) { Headers = { ContentType = MediaTypeHeaderValue.Parse(contentType) } },
    });

    /// <summary>Sends the sections as parts of a form, in their order.</summary>
    public static WebRequest Post(string url, List<FormSection> form) => new(() => new(HttpMethod.Post, Address(url)) { Content = WebForm.From(form) });

    public void SetHeader(string name, string value) => headers.Add((name, value));

    public string? GetResponseHeader(string name)
    {
        IEnumerable<string>? values = null;
        var found = answerHeaders?.TryGetValues(name, out values) == true || contentHeaders?.TryGetValues(name, out values) == true;
        return found ? string.Join(", ", values!) : null;
    }

    /// <summary>Ends a running exchange with a connection error.</summary>
    public void Abort() => abort.Cancel();

    public void Dispose()
    {
        Abort();
        Data = [];
    }

    static Uri Address(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address
            : throw new ArgumentException($"Not a web address: {url}", nameof(url));

    Encoding FindEncoding()
    {
        try
        {
            return contentHeaders?.ContentType?.CharSet is { } name ? Encoding.GetEncoding(name.Trim('"')) : Encoding.UTF8;
        }
        catch (ArgumentException)
        {
            return Encoding.UTF8;
        }
    }
}
