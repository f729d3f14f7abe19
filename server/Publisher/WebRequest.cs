using System.Collections.Specialized;
using System.Text;

namespace VexorServer.Publisher;

public sealed record WebRequest(string Path, NameValueCollection Query, NameValueCollection Headers, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);
}
