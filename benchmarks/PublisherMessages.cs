/*
 * Times how CorvaneVeltCallbackHolder.Dispatch reads 10,000 messages and passes them to a
 * listener, against Newtonsoft.Json reading the same texts into classes. Read makes the texts
 * beforehand, in four kinds by turns. Each is a message whose json field is itself a JSON text, so
 * the peer parses twice. Listener.Heard and found add up something from what was read, and the
 * assertion at the end fails if either side got nothing.
 */
using COM.Corvane.SDK;
using Newtonsoft.Json;
using Orvex;

namespace Benchmarks;

static class PublisherMessages
{
    const int Messages = 10_000;

    /// <summary>What the publisher's library tells, read and passed on; beside it a common library that reads the same texts into classes.</summary>
    [Measure("services/messages")]
    public static Result Read()
    {
        var texts = new string[Messages];
        // 2,500 of each kind. Types 7 and 15 carry the same payload class and differ only in
        // number and content.
        for (var i = 0; i < Messages; i++)
            texts[i] = (i % 4) switch
            {
                0 => Text(2, new LoginPayload { userId = $"u{i}", email = "mira@example.com", accountToken = "0123456789abcdef", accountType = 10, boundProviders = "2,5", currentLoginType = 2 }),
                1 => Text(7, new FailurePayload { code = i, msg = "cancelled" }),
                2 => Text(6, new PaymentPayload { productId = "draught", corvaneOrderId = $"{i}", cpOrderId = $"{i}" }),
                _ => Text(15, new FailurePayload { code = 3, msg = "cr_fan" }),
            };
        var listener = new Listener();
        var found = 0;
        var result = Result.Compare(() =>
        {
            foreach (var text in texts)
                CorvaneVeltCallbackHolder.Dispatch(listener, text);
        }, () =>
        {
            foreach (var text in texts)
            {
                var message = JsonConvert.DeserializeObject<Message>(text)!;
                // The type decides which class the inner text is read into; 7 and 15 fall to the
                // last case. Adding a length makes use of a field that had to be read.
                found += message.type switch
                {
                    2 => JsonConvert.DeserializeObject<LoginPayload>(message.json)!.userId.Length,
                    6 => JsonConvert.DeserializeObject<PaymentPayload>(message.json)!.cpOrderId.Length,
                    _ => JsonConvert.DeserializeObject<FailurePayload>(message.json)!.msg.Length,
                };
            }
        }, Messages);
        Assert.True(listener.Heard > 0 && found > 0);
        return result;

        // The payload becomes a text first and is then written as a string into the outer message,
        // so its quotes are escaped there. An object put in directly would not be read back by the
        // string field of Message.
        static string Text(int type, object payload) => JsonConvert.SerializeObject(new Message { type = type, json = JsonConvert.SerializeObject(payload) });
    }

    /// <summary>
    /// The names of these fields, and of those in the payloads below, are the keys in the JSON.
    /// Renaming one changes the texts that both sides read.
    /// </summary>
    sealed class Message
    {
        public int type;
        public string json = "";
    }

    /// <summary>
    /// The peer fills all these fields though it only counts the length of userId.
    /// </summary>
    sealed class LoginPayload
    {
        public string userId = "", email = "", accountToken = "", boundProviders = "";
        public int accountType, currentLoginType;
    }

    sealed class PaymentPayload
    {
        public string productId = "", corvaneOrderId = "", cpOrderId = "";
    }

    sealed class FailurePayload
    {
        public int code;
        public string msg = "";
    }

    /// <summary>
    /// Counts what arrives. Login and payment successes, payment failures and VIP types add the
    /// length of a text, so an empty one adds nothing and a null one throws; the others add 1. The
    /// count goes on over all runs, so it shows that something came but not how many messages.
    /// </summary>
    sealed class Listener : CorvaneSDKCallback
    {
        public int Heard { get; private set; }

        public void OnCorvaneSDKInitSuccess() => Heard++;
        public void OnCorvaneSDKInitFail(int code, string? msg) => Heard++;
        public void OnCorvaneSDKLoginSuccess(CorvaneUserModel userModel) => Heard += userModel.userId.Length;
        public void OnCorvaneSDKLoginFail(int code, string? msg) => Heard++;
        public void OnCorvaneSDKLogoutSuccess() => Heard++;
        public void OnCorvaneSDKPaymentSuccess(string? productId, string? corvaneOrderId, string? cpOrderId) => Heard += cpOrderId!.Length;
        public void OnCorvaneSDKPaymentFail(int code, string? msg) => Heard += msg!.Length;
        public void OnCorvaneSDKQueryProductSuccess(CorvaneProductModel[]? productDetailsList) => Heard++;
        public void OnCorvaneSDKQueryProductFail(int code, string? msg) => Heard++;
        public void OnCorvaneSDKUserVipType(int userVipType, string? msg) => Heard += msg!.Length;
    }
}
