using QMNet.Authorization;
using Utils.WebRequest;

namespace QMNet;

/// <summary>By which codes a service that knows e-mail addresses tells what matters here.</summary>
/// <param name="Unknown">Nobody is known by this address, or not by this password.</param>
/// <param name="Taken">It cannot be made, for somebody has it.</param>
/// <param name="NoAnswer">It may have done what was asked, or not.</param>
public sealed record EmailCodes(int Unknown, int Taken, int NoAnswer);

/// <summary>
/// Signs in by e-mail: whom a service vouches for, the game's server lets into his account, or ties to the one in use. An address
/// that was made for an account and not tied to it, since an answer was lost or the game ended, is loose: it is tied as soon as the
/// player comes back with it, unless it has become somebody else's meanwhile.
/// </summary>
/// <typeparam name="TProof">What the service gives to those who know the password.</typeparam>
public abstract class EmailAuth<TProof>(LoginType type, EmailCodes codes) : IBasicAuth
{
    private static AuthConfig Account => LoginAPI.AuthConfig;

    public void SignIn(string email, string password, Action? onComplete, Action<int, string>? onFail)
    {
        var (wish, userId) = (Account.Wish, LoginAPI.UserId);
        Prove(email, password, proof =>
        {
            if (wish != Account.Wish) GiveUp(onFail);
            else if (Account.IsLoose(userId, email)) Attach(userId, email, proof, onComplete, (isRefused, text) =>
            {
                if (isRefused)
                {
                    Account.ForgetLoose();
                    Enter(proof);
                }
                else onFail?.Invoke(0, text);
            });
            else Enter(proof);
        }, onFail);

        void Enter(TProof proof) => Exchange(proof).Run(
            answer => Account.TrySetAccount(wish, answer.Text("userId"), answer.Text("token"), type, email) ? answer : null,
            _ => onComplete?.Invoke(),
            error => onFail?.Invoke(0, I18N.Instance.GetFatalError("2018", error)));
    }

    /// <summary>
    /// A loose address does not count as taken for its account, also when only an answer was lost. For another account it does: the
    /// server may have tied it after all. Whoever gives up meanwhile stays a guest.
    /// </summary>
    public void SignUp(string email, string password, Action? onCreate, Action? onComplete, Action<int, string>? onFail)
    {
        var (wish, userId) = (Account.Wish, LoginAPI.UserId);
        Prove(email, password, proof =>
        {
            if (Account.IsLoose(userId, email)) Tie(proof);
            else onComplete?.Invoke();
        }, (code, text) =>
        {
            if (wish != Account.Wish) GiveUp(onFail);
            else if (code == codes.Unknown) Make();
            else onFail?.Invoke(code == IEmailIdentities.WrongPassword ? IEmailIdentities.InUse : code, text);
        });

        void Make()
        {
            Account.SetLoose(userId, email);
            Create(email, password, Tie, (code, text) =>
            {
                if (code != codes.NoAnswer) Account.ForgetLoose(); // it was refused, so it is not ours
                if (code == codes.Taken) onComplete?.Invoke();
                else onFail?.Invoke(code, text);
            });
        }

        void Tie(TProof proof)
        {
            if (wish != Account.Wish) GiveUp(onFail);
            else Attach(userId, email, proof, onCreate, (_, text) => onFail?.Invoke(0, text));
        }
    }

    protected abstract void Prove(string email, string password, Action<TProof> onProof, Action<int, string>? onFail);
    protected abstract void Create(string email, string password, Action<TProof> onProof, Action<int, string> onFail);

    /// <summary>Asks for the account to which the proof leads.</summary>
    protected abstract WebRequest Exchange(TProof proof);

    /// <summary>Lets the proof lead to this account.</summary>
    protected abstract WebRequest Attach(string userId, TProof proof);

    private void Attach(string userId, string email, TProof proof, Action? onTied, Action<bool, string> onFail)
    {
        var request = Attach(userId, proof);
        request.Run(_ =>
        {
            Account.ForgetLoose();
            Account.Tie(userId, type, email);
            onTied?.Invoke();
        }, error => onFail(request.IsRefused, I18N.Instance.GetFailure(error)));
    }

    /// <summary>Every call ends, also when nobody waits for it any more.</summary>
    private static void GiveUp(Action<int, string>? onFail) => onFail?.Invoke(0, "");
}
