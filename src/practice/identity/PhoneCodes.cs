/*
 * Sends six-digit codes to a player's devices and confirms his phone number when the right one
 * comes back. Send adds each code to a list guarded by the gate; Verify looks up the newest for
 * that player and number, stores the number's hash as the phone checkpoint and drops the player's
 * codes. CheckOwner runs in both, so that a number is confirmed for one player only.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Practice.Hosted;
using Practice.Players;
using Practice.Rules;
using Practice.Storage;

namespace Practice.Identity;

/// <summary>One-time codes for phone numbers. They live in memory only; the tester's page shows them too.</summary>
public sealed partial class PhoneCodes(Checkpoints checkpoints, PlayerBook players, Apps apps, Keys keys, TimeProvider clock)
{
    /// <summary>
    /// Tries are counted for each code, codes for each player over all the numbers he gives.
    /// </summary>
    const int MostTries = 5, MostCodes = 5;
    static readonly TimeSpan Life = TimeSpan.FromMinutes(5);
    /// <summary>
    /// Longer than Life, so that old codes still count towards MostCodes and Verify can still find
    /// them: after seven minutes the right digits are answered with "too old", not with "not
    /// right".
    /// </summary>
    static readonly TimeSpan CountedTime = TimeSpan.FromMinutes(10);

    readonly Lock gate = new();
    readonly List<Code> codes = [];

    sealed record Code(string PlayerId, string PhoneNumber, string Digits, DateTimeOffset At)
    {
        public int Tries { get; set; }
    }

    public object[] Shown()
    {
        lock (gate)
            return [.. codes.Where(code => clock.GetUtcNow() - code.At < Life).Select(code => new { code.PlayerId, code.PhoneNumber, Code = code.Digits })];
    }

    public void Send(string playerId, string phoneNumber, string? language)
    {
        if (!PhoneNumber().IsMatch(phoneNumber))
            throw new Refusal(2405, "This is not a phone number");
        CheckOwner(playerId, phoneNumber);
        string digits;
        lock (gate)
        {
            var now = clock.GetUtcNow();
            codes.RemoveAll(code => now - code.At > CountedTime);
            if (codes.Count(code => code.PlayerId == playerId) >= MostCodes)
                throw new Refusal(2411, "Too many codes were asked for");
            // Whoever asks again since the answer was lost has two messages, and may take either.
            var last = codes.FindLast(code => code.PlayerId == playerId && code.PhoneNumber == phoneNumber);
            // The same digits go out again only if nobody has tried them and they are recent. They
            // still get an entry of their own, with a new time, which counts towards MostCodes.
            // The upper bound is exclusive and zeros are filled in, so 42 becomes "000042".
            digits = last is { Tries: 0 } && now - last.At < Answer.RepeatTime ? last.Digits : RandomNumberGenerator.GetInt32(1_000_000).ToString("000000");
            codes.Add(new Code(playerId, phoneNumber, digits, now));
        }

        // The number is that of the phone on which somebody plays.
        foreach (var device in players.DevicesOf(playerId))
            apps.Tell(device, "text-message", new { From = "Jentri", Text = string.Format(null, Words.In(language, "{0} is your code. Tell it to nobody."), digits) });
    }

    public void Verify(string playerId, string phoneNumber, string digits)
    {
        lock (gate)
        {
            var code = codes.FindLast(code => code.PlayerId == playerId && code.PhoneNumber == phoneNumber);
            // The try is counted before the digits are compared, so the sixth is refused even if
            // it is right.
            if (code is null || ++code.Tries > MostTries || code.Digits != digits)
                throw new Refusal(2407, "This code is not right. Please look again.");
            // Comes after the digits, so only somebody with the right code learns that it is too
            // old.
            if (clock.GetUtcNow() - code.At > Life)
                throw new Refusal(2408, "This code is too old. Please ask for a new one.");
            // Two players may have asked for codes of the same number.
            CheckOwner(playerId, phoneNumber);
            // Stays inside the gate together with CheckOwner; otherwise two players could both
            // find the number free and both confirm it.
            checkpoints.Set(playerId, Checkpoints.Phone, "completed", Hash(phoneNumber));
            codes.RemoveAll(other => other.PlayerId == playerId);
        }

        // From here on the app goes on with the player's data.
        if (checkpoints.Find(playerId, Checkpoints.Data) is null)
            checkpoints.Set(playerId, Checkpoints.Data, "pending");
    }

    /// <summary>
    /// The same number must always give the same text, since OwnerOfPhone searches for it. With
    /// another key the stored hashes would match no number.
    /// </summary>
    public string Hash(string phoneNumber) => Convert.ToHexStringLower(HMACSHA256.HashData(keys.Signing("phone"), Encoding.UTF8.GetBytes(phoneNumber)));

    void CheckOwner(string playerId, string phoneNumber)
    {
        if (checkpoints.OwnerOfPhone(Hash(phoneNumber)) is { } owner)
            throw owner == playerId ? new Refusal(2402, "This number is confirmed already") : new Refusal(2403, "This number belongs to another player");
    }

    /// <summary>
    /// A plus and ten to fifteen digits, the first not zero. Unlike "$", "\z" does not let a line
    /// break at the end pass.
    /// </summary>
    [GeneratedRegex(@"\A\+[1-9][0-9]{9,14}\z")]
    private static partial Regex PhoneNumber();
}
