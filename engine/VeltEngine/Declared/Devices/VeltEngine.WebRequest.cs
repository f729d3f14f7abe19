/*
 * Describes one HTTP exchange: a factory creates the request, properties and headers shape it, and
 * Send returns a VeltTask to wait on. Read Result before the response members, and dispose the
 * request once its data has been taken.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public sealed class WebRequest : IDisposable
{
    public static WebRequest Get(string url) => throw null!;
    public static WebRequest Post(string url, List<FormSection> form) => throw null!;
    public static WebRequest Post(string url, byte[] body, string contentType) => throw null!;
    public int Timeout { get; set; }
    public bool ExpectContinue { get; set; }
    public string? SaveTo { get; set; }
    public void SetHeader(string name, string value) => throw null!;
    public void Abort() => throw null!;
    public VeltTask Send() => throw null!;
    public WebResult Result => throw null!;
    public long ResponseCode => throw null!;
    /// <summary>
    /// Nullable, so handle null before using the message.
    /// </summary>
    public string? Error => throw null!;
    public string Text => throw null!;
    public byte[] Data => throw null!;
    public string? GetResponseHeader(string name) => throw null!;
    public void Dispose() => throw null!;
}
