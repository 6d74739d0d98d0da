/*
 * Runs HTTP requests through libcurl's multi interface on one thread per client. On the main
 * thread, send copies a request into a Transfer, queues it under the lock and wakes the other
 * thread. That thread starts it, collects the answer and posts it to MainThreadQueue, where the
 * Worker builds the response and calls back. An id ties the two halves together, so the request
 * objects themselves stay on the main thread.
 */
#include "engine/net/HttpClient.h"

#include "engine/base/Text.h"
#include "engine/frame/MainThreadQueue.h"

#include <curl/curl.h>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

namespace engine {

namespace {

constexpr long CONNECT_SECONDS = 10;
constexpr long READ_SECONDS = 15;  // without a single byte
constexpr long MOST_REDIRECTS = 10;
constexpr std::size_t LARGEST_ANSWER = 16 << 20;

// What the other thread needs of a request, and what comes of it.
struct Transfer {
    int id = 0;
    std::string url;
    HttpRequest::Type type = HttpRequest::Type::Get;
    std::string body;
    long limitMillis = 0;

    CURL* handle = nullptr;
    char message[CURL_ERROR_SIZE] = "";
    long status = 0;
    std::string answer;
    std::string error;

    Transfer() = default;
    Transfer(const Transfer&) = delete;
    ~Transfer() { curl_easy_cleanup(handle); }

    // Taking fewer bytes than offered makes libcurl abort the transfer. The error set here then
    // survives, as finish fills in a text only where there is none.
    static std::size_t receive(char* data, std::size_t, std::size_t size, void* transfer) {
        auto& self = *static_cast<Transfer*>(transfer);
        if (self.answer.size() + size > LARGEST_ANSWER) {
            self.error = "The answer is too large";
            return 0;
        }
        self.answer.append(data, size);
        return size;
    }

    void prepare() {
        handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
        curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
        curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_MAXREDIRS, MOST_REDIRECTS);
        // Keeps libcurl from using signals for timeouts, which don't suit a program with several
        // threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, CONNECT_SECONDS);
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, limitMillis);
        // Together with the next option: under 1 byte a second for 15 seconds ends the transfer.
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, READ_SECONDS);
        curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, message);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(handle, CURLOPT_POSTREDIR, CURL_REDIR_POST_ALL);  // else a redirect loses what is sent
        if (type != HttpRequest::Type::Get) {
            // The size is given outright, so a body with zero bytes in it isn't cut short. Setting
            // the fields also makes the request a POST, which is why Put and Delete replace the
            // method's name below.
            curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
            curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.data());
        }
        if (type == HttpRequest::Type::Put) curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, "PUT");
        if (type == HttpRequest::Type::Delete) curl_easy_setopt(handle, CURLOPT_CUSTOMREQUEST, "DELETE");
    }

    void finish(CURLcode result) {
        // An answer with a status such as 404 is an error too but keeps its body. A transfer that
        // broke off loses its partial body, and its status stays 0.
        if (result == CURLE_OK) {
            curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
            if (status < 200 || status > 299) error = "HTTP status " + std::to_string(status);
        } else {
            answer.clear();
            if (error.empty()) error = *message ? message : curl_easy_strerror(result);
        }
    }
};

}  // namespace

struct HttpClient::Worker : std::enable_shared_from_this<HttpClient::Worker> {
    // Main thread.
    HttpClient* client = nullptr;
    int lastId = 0;
    std::map<int, RefPtr<HttpRequest>> waiting;  // for their answers

    // Both threads.
    std::mutex lock;
    // Guarded by lock. Transfers here have no curl handle yet; prepare makes it on the other
    // thread.
    std::vector<std::unique_ptr<Transfer>> fresh;
    std::atomic<bool> ending = false;
    CURLM* transfers = curl_multi_init();

    // The other thread.
    std::map<int, std::unique_ptr<Transfer>> running;
    std::thread thread;

    ~Worker() { curl_multi_cleanup(transfers); }

    void run() {
        while (!ending) {
            beginFresh();
            int count = 0;
            curl_multi_perform(transfers, &count);
            while (CURLMsg* message = curl_multi_info_read(transfers, &count))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // A wakeup sent before the wait begins still ends it at once, so a request queued
            // after beginFresh isn't left lying for the full minute.
            curl_multi_poll(transfers, nullptr, 0, 60'000, nullptr);  // wakes up for new requests, too
        }
        // Handles have to leave the multi handle before ~Transfer cleans them up. Requests still
        // running at this point get no answer.
        for (auto& [id, transfer] : running) curl_multi_remove_handle(transfers, transfer->handle);
        running.clear();
    }

    void beginFresh() {
        std::lock_guard guard(lock);
        for (auto& transfer : std::exchange(fresh, {})) {
            transfer->prepare();
            curl_multi_add_handle(transfers, transfer->handle);
            running[transfer->id] = std::move(transfer);
        }
    }

    void finish(CURL* handle, CURLcode result) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(handle, CURLINFO_PRIVATE, &transfer);
        // Reads the status from the handle, so it comes before the cleanup, and the handle leaves
        // the multi handle in between. Swapping in null keeps ~Transfer from cleaning it up twice.
        transfer->finish(result);
        curl_multi_remove_handle(transfers, handle);
        curl_easy_cleanup(std::exchange(transfer->handle, nullptr));
        std::shared_ptr<Transfer> done = std::move(running.extract(transfer->id).mapped());
        // The weak pointer lets an answer that outlives its client drop away. While answer runs,
        // the locked pointer keeps the Worker alive, even if the callback destroys the client.
        MainThreadQueue::add([done, worker = weak_from_this()] {
            if (const auto alive = worker.lock()) alive->answer(*done);
        });
    }

    void answer(Transfer& transfer) {
        auto* response = new HttpResponse;
        // The callback has to retain the response if it wants to keep it for longer.
        response->autorelease();
        response->request_ = waiting.extract(transfer.id).mapped();
        response->status_ = transfer.status;
        response->succeeded_ = transfer.error.empty();
        response->body_ = std::move(transfer.answer);
        response->error_ = std::move(transfer.error);
        if (const auto& callback = response->request_->getResponseCallback()) callback(client, response);
    }
};

HttpRequest* HttpRequest::create() {
    auto* request = new HttpRequest;
    request->autorelease();
    return request;
}

HttpClient& HttpClient::get() {
    static auto& client = *new HttpClient;  // never destroyed: its thread may be busy while the program ends
    return client;
}

HttpClient::HttpClient() {
    // A local static, so that libcurl is set up once, before the first Worker creates its multi
    // handle.
    static const CURLcode library = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)library;
    worker_ = std::make_shared<Worker>();
    worker_->client = this;
    // Started last, when the Worker is complete. The plain pointer is enough because the
    // destructor joins the thread before it lets go of worker_.
    worker_->thread = std::thread([worker = worker_.get()] { worker->run(); });
}

HttpClient::~HttpClient() {
    // The flag comes before the wakeup; the other way round, the thread could see it unset and go
    // back to waiting, with join held up for as long as a minute.
    worker_->ending = true;
    curl_multi_wakeup(worker_->transfers);
    worker_->thread.join();
}

void HttpClient::send(HttpRequest* request) {
    auto transfer = std::make_unique<Transfer>();
    // A new id for each call, so a request sent twice is answered twice. Later changes to its URL
    // or body don't reach this transfer.
    transfer->id = ++worker_->lastId;
    transfer->url = request->getUrl();
    transfer->type = request->getRequestType();
    transfer->body = request->getRequestData();
    transfer->limitMillis = std::max(1, toInt(request->getTimeLimit() * 1000.0));  // 0 would be no limit
    worker_->waiting[transfer->id] = request;
    {
        std::lock_guard guard(worker_->lock);
        worker_->fresh.push_back(std::move(transfer));
    }
    curl_multi_wakeup(worker_->transfers);
}

}  // namespace engine
