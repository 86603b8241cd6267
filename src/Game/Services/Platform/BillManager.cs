namespace Quillmark;

using System.Text.Json;

/// <summary>Keeps receipts of purchases until the server has confirmed them, whatever happens in between.</summary>
public static class BillManager
{
    /// <summary>Preference that lists the receipts that came before a login.</summary>
    const string EarlyKey = "EarlyReceipts";

    public sealed record BillData(int type, string? billData, string? orderid, string? key);

    /// <summary>The pending receipts, by the preference that holds each: as a rule the receipt's own id.</summary>
    static readonly OrderedDictionary<string, BillData> bills = [];

    static BillManager() => World.OnReset(static () =>
    {
        bills.Clear();
        BILL_KEY = "";
    });

    /// <summary>Preference that lists the pending receipts of one account on one server.</summary>
    public static string BILL_KEY { get; private set; } = "";

    /// <summary>Sends all pending receipts again after a login. Early receipts belong to the account that logs in now.</summary>
    public static void Init(int serverID, int userID)
    {
        BILL_KEY = $"{serverID}|{userID}";
        bills.Clear();
        foreach (var place in $"{Preferences.GetString(BILL_KEY)};{Preferences.GetString(EarlyKey)}"
            .Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Read(place) is { } bill)
                bills[place] = bill;
            else
                Log.Error($"The receipt {place} can't be read");
        if (Preferences.Has(EarlyKey))
        {
            Preferences.Delete(EarlyKey);
            SaveList();
        }
        foreach (var bill in bills.Values.ToArray())
            Send(bill);
    }

    /// <summary>Stores a receipt before it is sent, so that no purchase is lost if the game ends in between.</summary>
    public static void ReceiveBill(string billID, int type, string? billData, string? orderid, string? key)
    {
        var (place, bill) = (KeyOf(billID), new BillData(type, billData, orderid, key));
        if (bills.TryAdd(place, bill))
        {
            Preferences.Set(place, JsonSerializer.Serialize(bill));
            SaveList();
        }
        else
            Log.Error("AddBill Error! billID : " + billID);
        Send(bill);
    }

    public static void FinishBill(string billID)
    {
        var place = KeyOf(billID);
        if (!bills.Remove(place))
            return;
        Preferences.Delete(place);
        SaveList();
    }

    /// <summary>
    /// Returns the preference for a receipt: its id, or another name if the id can't stand in the list or is another preference's name.
    /// </summary>
    static string KeyOf(string billID) =>
        billID == "" || billID.Contains(';') || billID == BILL_KEY || billID == EarlyKey || Preferences.Has(billID) && Read(billID) == null
            ? "Receipt " + Uri.EscapeDataString(billID) : billID;

    static void Send(BillData bill) =>
        Scripts.Tell("Network.SendReceiptValidating", bill.type, bill.billData, bill.orderid, bill.key);

    static void SaveList()
    {
        Preferences.Set(BILL_KEY != "" ? BILL_KEY : EarlyKey, string.Join(';', bills.Keys));
        Preferences.Save();
    }

    static BillData? Read(string place)
    {
        try
        {
            return JsonSerializer.Deserialize<BillData>(Preferences.GetString(place));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
