/*
 * Feeds messages to the static callback holder as the publisher's library would, and checks which
 * plugin events come out and what reaches the log. The constructor starts a headless engine, makes
 * this test's plugin the receiver and turns its events into short lines in heard, while Listen
 * gathers log lines. Tell wraps a payload and hands it in, so a test is mostly one Tell and a look
 * at those two lists. The last tests go the other way, to orders and commands that leave the
 * plugin.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using Halvor.Plugins;
using Halvor.Plugins.Payment;
using VeltEngine;

namespace Publisher.Tests;

/// <summary>What the publisher's library tells, and what becomes of it.</summary>
public sealed class MessageTests : IDisposable
{
    readonly CorvanePlugin plugin = new();
    readonly List<string> heard = [], log = [];

    public MessageTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        Application.LogReceivedThreaded += Listen;
        CorvaneVeltCallbackHolder.HoldSDKCallback(plugin);
        // A failed login has no account to show, so the line would end in blanks; TrimEnd makes it
        // "in 5 no". An empty message still leaves two spaces, as in "in 0  me".
        plugin.OnLogin += (_, e) => heard.Add($"in {e.ErrorCode} {e.Message} {e.Account?.OpenID} {e.Account?.AccountType}".TrimEnd());
        plugin.OnLogout += (_, e) => heard.Add($"out {e.ErrorCode}");
        plugin.OnPaymentComplete += (_, e) => heard.Add($"paid {e.Code} {e.Message}");
        plugin.OnQueryProductsCompleted += (_, e) => heard.Add($"products {e.Code} {e.Message}: {string.Join("; ", e.products ?? [])}");
    }

    public void Dispose()
    {
        // The event is static and would otherwise keep this finished test alive and go on filling
        // its log.
        Application.LogReceivedThreaded -= Listen;
        EngineHost.Stop();
    }

    void Listen(LogKind kind, string message, string stack) => log.Add(message);

    /// <summary>
    /// The payload travels as a string inside the outer JSON, so even "&lt;html&gt;" arrives in a
    /// valid envelope. Type is an object so that both 2 and "2" can be sent.
    /// </summary>
    static void Tell(object type, string payload) => CorvaneVeltCallbackHolder.ProcessSDKCallback(JsonSerializer.Serialize(new { type, json = payload }));

    /// <summary>
    /// A login without currentLoginType counts as CorvaneVisitor. For failed product queries code
    /// 4001 is turned into 2240, while 4002 passes unchanged.
    /// </summary>
    [Theory]
    [InlineData(2, """{ "userId": "me", "accountToken": "t", "currentLoginType": "2" }""", "in 0  me CorvaneGoogle")]
    [InlineData("2", """{ "userId": "me" }""", "in 0  me CorvaneVisitor")]
    [InlineData(3, """{ "code": 5, "msg": "no" }""", "in 5 no")]
    [InlineData(4, "{}", "out 0")]
    [InlineData(6, """{ "productId": "a" }""", "paid 0 Succ")]
    [InlineData(7, """{ "code": -1, "msg": "no" }""", "paid -1 no")]
    [InlineData(8, """{ "productList": [{ "productId": "a", "priceAmountMicros": 1990000, "priceCurrencyCode": "EUR", "formattedPrice": "€1.99" }] }""",
        "products 0 : ID: a, Price: 1990000, CurrencySymbol: , CurrencyCode: EUR, DisplayPrice: €1.99")]
    [InlineData(8, "{}", "products 0 :")]
    [InlineData(9, """{ "code": 4001, "msg": "no" }""", "products 2240 no:")]
    [InlineData(9, """{ "code": 4002, "msg": "no" }""", "products 4002 no:")]
    public void Messages_become_events(object type, string payload, string expected)
    {
        Tell(type, payload);
        // Comparing the whole list also proves that one message raises one event. With no products
        // the line ends in a space, hence the trimming.
        Assert.Equal([expected], heard.Select(line => line.TrimEnd()));
    }

    [Theory]
    [InlineData(2, """{ "userId": 5 }""")]
    [InlineData(3, """{ "code": "x" }""")]
    [InlineData(4, "")]
    [InlineData(4, "<html>")]
    public void Broken_messages_tell_nobody(int type, string payload)
    {
        // The exception goes up to the caller, and no listener may hear a half-read message before
        // it.
        Assert.ThrowsAny<Exception>(() => Tell(type, payload));
        Assert.Empty(heard);
    }

    [Fact]
    public void No_message_brings_a_token_or_ticket_into_the_log()
    {
        Tell(2, """{ "userId": "me", "accountToken": "hush" }""");
        Tell(10, """{ "token": "hush" }""");
        Tell(99, """{ "roomTicket": "hush" }""");
        // Here the secret sits in JSON that is itself a string within the payload, so masking only
        // the outer names would miss it.
        Tell(99, """{ "deep": "{\"access_token\": \"hush\"}" }""");
        // An empty log would pass the next check without proving anything.
        Assert.NotEmpty(log);
        Assert.DoesNotContain(log, line => line.Contains("hush"));
        Assert.Equal("""{"a":"{\"token\":\"***\"}","b":1}""", PublisherJson.Masked("""{"a": "{\"token\": \"x\"}", "b": 1}"""));
        // Text that is not JSON has to be masked too.
        Assert.DoesNotContain("x", PublisherJson.Masked("token=x&"));
    }

    [Fact]
    public void An_order_without_plain_values_is_refused_unsent()
    {
        ((IPayment)plugin).Pay("a", "1", "1", "[]");
        ((IPayment)plugin).Pay("a", "1", "1", """{ "productId": {} }""");
        // Both refusals are heard at once, without an engine step: one order is a list instead of
        // an object, the other has an object as its productId.
        Assert.Equal(2, heard.Count);
        Assert.All(heard, line => Assert.StartsWith("paid -888 ", line));
    }

    [Fact]
    public void Commands_keep_their_form()
    {
        var command = JsonNode.Parse(new CorvaneCommand.Builder().Method("startLogin").Build().ToJson())!;
        Assert.Equal("""{"service":"CorvaneVeltService","method":"startLogin","args":"{}","callback":false,"callbackId":null,"onceTime":false}""", command.ToJsonString());
        // A null argument is written as an empty string, and asking for a random callback id also
        // sets callback and onceTime.
        var asked = new CorvaneCommand.Builder().Method("trackEvent").Args("name", null).CallbackIdRandom().Build();
        Assert.Equal(("""{"name":""}""", true, true), (asked.args, asked.callback, asked.onceTime));
        Assert.Equal("en", CorvaneSDKImpl.CodeOf((CorvaneLanguageType)17));
    }
}
